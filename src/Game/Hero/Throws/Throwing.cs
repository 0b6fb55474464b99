namespace Velbrand;

/// <summary>The hero throws a mine or a grenade, on his feet or from the pause in mid-air. It flies in an arc to the tapped point.</summary>
internal sealed class Throwing(PlayerControl hero, Vector3 goal) : Deed(hero)
{
    private const string Clip = "CufflinkMineThrow";
    private const float Far = 20, RestAfterFar = 0.45f, Rest = 0.3f;

    /// <summary>Thrown things fall nine times as fast as others, so they are thrown three times as hard.</summary>
    private const float Heave = 3;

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
        Hero.LastThrow.Note(new(goal.X, goal.Y));
        bool isGrenade = Hero.usedWeapon == Constants.GRENADE;
        Spend(isGrenade, isInAir);
        LetFly(isGrenade, from);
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

    /// <summary>A grenade ends the hero's turn. From the pause in mid-air, his flight does.</summary>
    private void Spend(bool isGrenade, bool isInAir)
    {
        Hero.UpdateAmmoCount(1, Hero.usedWeapon ?? "");
        if (isGrenade && !isInAir)
        {
            Hero.TriggerEnemyShoot();
            Hero.HandlePlayersTurnCompletion();
        }
        if (isGrenade)
            LevelManager.Instance?.enemyController.CheckAndTriggerVantrelActionAfterCufflinkMineExplosion();
        QuestManager.Count(isGrenade ? QuesTypes.kThrowGrenades : QuesTypes.kPlantMines);
        PlayerControl.Report(isGrenade ? "grenade_usage" : "cuffinkMine_usage");
    }

    private void LetFly(bool isGrenade, Vector3 from)
    {
        Hero.cufflinkMinePosition = from;
        string name = isGrenade ? "Granade" : "CufflinkMine";
        if (Hero.World.Resources.Load<Template>("Prefabs/DevPrefabs/" + name)?.Build(from) is not { } thing || thing.Get<Body>() is not { } body)
            return;
        thing.Name = name;
        BreakPaneAtHand();
        Vector2 push = new ThrowArc(Hero).SpeedFor(new(from.X, from.Y), new(goal.X, goal.Y)) * (body.Mass * Heave);
        body.AddImpulse(push);
        thing.Get<CufflinkMine>()?.Init(push);
        if (isGrenade)
            body.AddSpinImpulse(-1.5f);
    }

    /// <summary>From there the thing would bounce back off the pane as that breaks.</summary>
    private void BreakPaneAtHand()
    {
        const float reach = 4;
        Vector2 middle = Hero.bounds.Centre, end = middle + new Vector2(Math.Clamp(Way.X, -reach, reach), 0);
        foreach (Hit hit in Hero.World.Physics.FindAll(Probe.Line(middle, end), Layers.Ground))
            hit.Node.GetAbove<GlassScattering>()?.TentativeCollisionCheck(Way.X);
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
