namespace Velbrand;

/// <summary>
/// The hero is in a hiding spot, from the first step in to the last one out: he rises, then settles at the other depth, and goes back the same
/// way.
/// </summary>
internal sealed class Hiding(PlayerControl hero, PlayerHider spot) : Deed(hero)
{
    public const float Depth = 20;
    private const float Speed = 70, Near = 0.1f;

    public PlayerHider Spot => spot;

    /// <summary>The hero has been inside, and may be on his way out.</summary>
    public bool IsInside { get; private set; }

    public bool IsMoving { get; private set; }

    public bool IsLeaving => IsInside && IsMoving;

    /// <summary>Where the hero is going now: up, then to where he stays.</summary>
    public Vector3 Goal { get; private set; }

    public Vector3 Rest { get; private set; }

    public bool Settles { get; private set; }

    public override Allows Allows => Allows.Stick | Allows.Strike | Allows.Turn;

    public override void Begin()
    {
        Vector3 here = Hero.Node.Position;
        float x = spot.Goal.X;
        Go(0, new(x, here.Y + 1.2f * spot.Height, here.Z), new(x, here.Y, Depth));
    }

    public void ComeOut()
    {
        Vector3 here = Hero.Node.Position;
        Go(1, here + new Vector3(0, spot.Height, 0), here with { Z = Hero.playerZvalue });
    }

    public override void Step()
    {
        if (!Settles && MathF.Abs(Hero.Node.Place.Y - Goal.Y) <= Near)
            Settle();
        Hero.MoveOn(Goal, Speed);
    }

    /// <summary>At the top of the way the hero turns to where he will stay.</summary>
    public void Settle()
    {
        Settles = true;
        Goal = Rest;
        Play("HideEnd");
        Hero.Animator.Set("HideEndState", IsInside ? 1 : 0);
        // The health badge would stick out of narrow cupboards.
        Hero.HealthPointsBg?.Active = IsInside;
    }

    /// <summary>The clip of the way has ended.</summary>
    public void Arrive()
    {
        IsMoving = false;
        if (IsInside)
            Done();
        else
        {
            IsInside = true;
            spot.Highlighted = false;
        }
    }

    /// <summary>Only the way in or out depends on its clip.</summary>
    protected override bool Shows(string state) => !IsMoving || base.Shows(state);

    protected override void End(bool isCutOff)
    {
        spot.Highlighted = true;
        Hero.ReturnToDepth();
        Hero.HealthPointsBg?.Active = true;
        if (!isCutOff)
            Hero.SetIdleState();
    }

    private void Go(int way, Vector3 top, Vector3 rest)
    {
        (Goal, Rest, Settles, IsMoving) = (top, rest, false, true);
        Hero.StopSneakWalk();
        Play("HideStart");
        Hero.Animator.Set("HideStartState", way);
    }
}
