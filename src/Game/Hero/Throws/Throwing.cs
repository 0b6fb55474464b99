namespace Velbrand;

/// <summary>The hero throws a mine or a grenade, on his feet or from the pause in mid-air. It flies in an arc to the tapped point.</summary>
internal sealed class Throwing(PlayerControl hero, Vector3 goal) : Deed(hero)
{
    private const string Clip = "CufflinkMineThrow";
    private const float Far = 20, RestAfterFar = 0.45f, Rest = 0.3f;

    public Vector3 Goal => goal;

    public bool HasThrown { get; private set; }

    private Vector3 Way => goal - Hero.Node.Position;

    private bool IsFar => MathF.Abs(Way.X) + MathF.Abs(Way.Y) > Far;

    public override Allows Allows => Allows.Stagger;

    public override void Begin()
    {
        Hero.SetVelocityZero();
        Controls.TakeMoves(this);
        Hero.usedWeapon = Hero.selectedWeapon;
        Hero.CheckAndFlip(Way.X);
        Play(Clip);
        Hero.Animator.Set("MineThrowingState", Hero.isPaused ? PoseInAir() : IsFar ? 1 : 0);
    }

    /// <summary>The mine or grenade leaves the hero's hand.</summary>
    public void Throw()
    {
        if (HasThrown)
            return;
        bool isFar = IsFar, isInAir = Hero.isPaused;
        Vector2 hand = isInAir ? new(0.8f, 2) : isFar ? new(-0.9f, 5.8f) : new(1.2f, 3);
        Vector3 from = Hero.Node.Position + new Vector3(hand.X * Hero.Ahead, hand.Y, 0);
        HasThrown = true;
        Hero.LetFly(from, goal, endsTurn: !isInAir);
        if (From is Hovering pause)
            pause.FlyOn(Weapons.InHand(Constants.GRENADE));
        else
            Run(StandUp(isFar ? RestAfterFar : Rest));
    }

    protected override void End(bool isCutOff)
    {
        if (!isCutOff)
            Hero.SetIdleState();
    }

    private IEnumerator<Wait> StandUp(float rest)
    {
        yield return rest;
        Done();
    }

    private int PoseInAir()
    {
        float angle = MathF.Atan2(Way.Y + 2, MathF.Abs(Way.X) + 0.8f) * (180 / MathF.PI);
        return angle < -30 ? 2 : angle > 30 ? 4 : 3;
    }
}
