/*
 * Steps the listed animators by the world's time delta, and not at all while that is 0. A
 * reportable fault in one is reported and the others still get their step. Those that are gone
 * leave the list only after the loop, so its indexes hold.
 */
namespace Velbrand.Engine;

/// <summary>Lets all animators take their step, in the order in which they came to life.</summary>
internal sealed class Animators(World world)
{
    private readonly List<Animator> animators = [];

    public void Add(Animator animator)
    {
        if (animator.IsListed)
            return;
        animator.IsListed = true;
        animators.Add(animator);
    }

    public void Run()
    {
        float seconds = world.Time.Delta;
        if (seconds == 0)
            return;
        bool someLeft = false;
        // Animators added during the loop wait for the next run.
        int count = animators.Count;
        for (int i = 0; i < count; i++)
        {
            Animator animator = animators[i];
            try
            {
                animator.Step(seconds);
            }
            catch (Exception fault) when (World.IsReportable(fault))
            {
                world.Report(animator, fault);
            }
            someLeft |= animator.Gone;
        }
        if (someLeft)
            animators.RemoveAll(static a => a.Gone);
    }
}
