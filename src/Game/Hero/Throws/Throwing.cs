namespace Velbrand;

/// <summary>The hero throws a mine or a grenade, on his feet or from the pause in mid-air. It flies in an arc to the tapped point.</summary>
internal sealed class Throwing(PlayerControl hero, Vector3 goal) : Deed(hero)
{
    private const string Clip = "CufflinkMineThrow";
    private const float Far = 20, RestAfterFar = 0.45f, Rest = 0.3f, Fastest = 30;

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
        Vector2 push = Speed(new(from.X, from.Y), new(goal.X, goal.Y)) * (body.Mass * Heave);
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

    /// <summary>What lies behind a wall, a floor or a ceiling is out of reach. The hero throws towards it: otherwise the thing would fall at his feet.</summary>
    private Vector2 Speed(Vector2 from, Vector2 to)
    {
        if (!FindArc(from, to, out Vector2 speed))
            FindArc(from, OnOwnFloor(to.X), out speed);
        return speed;
    }

    /// <summary>The place on the hero's floor, also if he is in the air above it, or in front of the wall that is in the way.</summary>
    private Vector2 OnOwnFloor(float x)
    {
        const float chest = 3, room = 1;
        Vector2 feet = Hero.Node.Place, middle = feet + new Vector2(0, chest);
        if (Hero.World.Physics.Find(Probe.Ray(middle, -Vector2.UnitY), Layers.Ground, out Hit floor))
            feet = floor.Point;
        return IsBarred(middle, middle with { X = x }, out Hit wall) ? feet with { X = wall.Point.X - MathF.CopySign(room, Way.X) } : feet with { X = x };
    }

    /// <summary>
    /// Two arcs lead there, a low one and a high one. The hero throws midway between them; below a ceiling or through a door, as high as there is room.
    /// </summary>
    private bool FindArc(Vector2 from, Vector2 to, out Vector2 speed)
    {
        const int lower = 4;
        var radius = new Vector2(0, 0.7f);
        Vector2 way = to - from;
        float gravity = -Hero.World.Physics.Gravity.Y, fastest = MathF.Min(way.Length(), Fastest);
        float reach = fastest * fastest - way.Y * gravity;
        float spread = MathF.Sqrt(MathF.Max(0, reach * reach - way.LengthSquared() * gravity * gravity));
        float low = MathF.Sqrt(2 * MathF.Abs(reach - spread)) / gravity, high = MathF.Sqrt(2 * MathF.Abs(reach + spread)) / gravity;
        speed = default;
        for (int i = 0; i <= lower; i++)
        {
            float time = float.Lerp((low + high) / 2, low, (float)i / lower);
            speed = Start(way, time, fastest);
            if (IsFree(from + radius, speed, time) && IsFree(from - radius, speed, time))
                return true;
        }
        return false;
    }

    /// <summary>The speed with which a thing is there after that time. If that is too fast, it falls short.</summary>
    private Vector2 Start(Vector2 way, float time, float fastest)
    {
        if (time <= 0)
            return Vector2.Zero;
        Vector2 speed = way / time - Hero.World.Physics.Gravity * (time / 2);
        return speed.Length() > fastest ? Vector2.Normalize(speed) * fastest : speed;
    }

    /// <summary>Nothing is in the way of a point that flies so long.</summary>
    private bool IsFree(Vector2 from, Vector2 speed, float time)
    {
        const int pieces = 12;
        Vector2 last = from;
        // The last piece ends on the floor.
        for (int i = 1; i < pieces; i++)
        {
            float passed = time * i / pieces;
            Vector2 next = from + speed * passed + Hero.World.Physics.Gravity * (passed * passed / 2);
            if (IsBarred(last, next, out _))
                return false;
            last = next;
        }
        return true;
    }

    /// <summary>Whatever does not break is in the way.</summary>
    private bool IsBarred(Vector2 from, Vector2 to, out Hit wall)
    {
        foreach (Hit hit in Hero.World.Physics.FindAll(Probe.Line(from, to), Layers.Ground))
        {
            if (hit.Node.GetAbove<GlassScattering>() is not null)
                continue;
            wall = hit;
            return true;
        }
        wall = default;
        return false;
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
