namespace Velbrand;

/// <summary>
/// The hero walks up to a prisoner and opens the knots. No bullet keeps the hero from it; whoever strikes him down makes him begin anew.
/// </summary>
internal sealed class Untying(PlayerControl hero, NarrativeEnemyBehaviour prisoner) : Deed(hero)
{
    public override void Begin()
    {
        const float near = 4, speed = 16;
        Vector3 place = prisoner.Node.Position;
        float way = Hero.Node.Position.X - place.X;
        if (MathF.Abs(way) <= near)
        {
            StepUp();
            return;
        }
        Hero.SetWalkAnimationForZuvek(0);
        Carry(Hero.Node.Position with { X = place.X + MathF.CopySign(near, way) }, (MathF.Abs(way) - near) / speed, StepUp);
    }

    private void StepUp()
    {
        const float walkTime = 0.5f;
        Hero.TriggerLiftPose(false);
        Carry(prisoner.Node.Position - new Vector3(0, 0, 1), walkTime, Hero.StartRescueAction);
    }

    /// <summary>The hero has reached the prisoner.</summary>
    public void OpenKnots()
    {
        Hero.UseHands(0);
        Run(Untie());

        IEnumerator<Wait> Untie()
        {
            yield return 1;
            Done();
            prisoner.TriggerGetUpAnimationForScientist();
        }
    }

    protected override void End(bool isCutOff)
    {
        if (!isCutOff)
            return;
        Hero.Animator.Set("Hacking", false);
        Hero.ReturnToDepth();
        prisoner.WaitOn();
    }
}
