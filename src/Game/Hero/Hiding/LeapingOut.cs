namespace Velbrand;

/// <summary>The hero leaps out of a hiding spot at a passing guard: up, forward, and the strike where the two touch.</summary>
internal sealed class LeapingOut(PlayerControl hero, EnemyPatrol enemy, PlayerHider spot) : Stab(hero)
{
    private const string Strike = "HideAttack";
    private const float Speed = 150, Reach = 3, Near = 0.2f;

    private float floor;

    public override EnemyPatrol Enemy => enemy;

    /// <summary>The hero is still up there, where nobody sees him.</summary>
    public bool IsRising { get; private set; } = true;

    public bool Strikes { get; private set; }

    public Vector3 Goal { get; private set; }

    public override void Begin()
    {
        floor = Hero.Node.Place.Y;
        Hero.Node.Position = Hero.Node.Position with { Z = Hiding.Depth };
        base.Begin();
        Hero.Animator.Fire("HideAttackStart");
        PlayerControl.PlayBlow("sfx_knife_slice", 0.1f);
        Hero.CheckAndFlip(enemy.Node.Place.X - Hero.Node.Place.X);
        PlayerControl.Report("knife_usage");
        Goal = Hero.Node.Position + new Vector3(0, 1.2f * spot.Height, 0);
    }

    public override void Step()
    {
        if (HasLanded)
            return;
        base.Step();
        if (IsRising && MathF.Abs(Hero.Node.Place.Y - Goal.Y) <= Near)
        {
            IsRising = false;
            Goal = new(enemy.Node.Place.X - Reach * Hero.Ahead, floor, Hero.playerZvalue);
        }
        // A guard who has walked on meanwhile is out of reach.
        if (Hero.MoveOn(Goal, Speed) && !IsRising)
            Meet();
    }

    /// <summary>The hero and the guard touch, or the hero is where they should have.</summary>
    public void Meet()
    {
        if (IsRising || Strikes)
            return;
        Strikes = true;
        Hero.playerJumpedOrDashed = false;
        Play(Strike);
    }

    protected override void StrikeBoss(EnemyPatrol boss)
    {
    }

    /// <summary>The clip says when the hero stands.</summary>
    protected override void AfterLanding()
    {
    }

    protected override void End(bool isCutOff)
    {
        base.End(isCutOff);
        Hero.ReturnToDepth();
        if (!isCutOff)
            Hero.BeIdle();
    }
}
