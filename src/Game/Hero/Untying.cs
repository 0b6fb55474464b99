namespace Velbrand;

/// <summary>
/// The hero walks up to a prisoner and opens the knots. No hit keeps the hero from it: the prisoner's scene would never go on.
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
}
