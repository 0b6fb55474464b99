namespace Velbrand;

// Mines and grenades fly in an arc to the tapped point.
public sealed partial class PlayerControl
{
    private const float FastestThrow = 30;

    /// <summary>Thrown things fall nine times as fast as others, so they are thrown three times as hard.</summary>
    private const float Heave = 3;

    /// <summary>Where the last throw left the hero's hand.</summary>
    public Vector3 cufflinkMinePosition;

    public Vector3 positionCufflinkGranade => (deed as Throwing)?.Goal ?? default;

    /// <summary>A grenade ends the hero's turn at once.</summary>
    public void CheckAndPlaceGranade(Vector2 tappedPosition)
    {
        if (isThrowing)
            return;
        PrepareToThrow(tappedPosition);
        HandlePlayersTurnCompletion();
    }

    public void CheckAndPlaceCufflinkMine(Vector2 tappedPosition)
    {
        if (!isThrowing)
            PrepareToThrow(tappedPosition);
    }

    /// <param name="tappedPosition">On the screen.</param>
    public void PrepareToThrow(Vector2 tappedPosition)
    {
        if (Mission?.mainDriver?.mainCamera is { } camera)
            Do(new Throwing(this, new(camera.ToWorld(tappedPosition), Node.Position.Z)) { From = deed as Hovering });
    }

    /// <summary>The mine or grenade leaves the hero's hand.</summary>
    public void ThrowCufflinkMine() => (deed as Throwing)?.Throw();

    /// <summary>The hero puts away what he was about to throw.</summary>
    public void ExitCufflinkMineMode()
    {
        if (deed is Throwing)
            Do(onFoot);
    }

    /// <summary>Nothing is between the hero and that place, except stairs on which it lies.</summary>
    public bool CanPlaceCufflinkMine(Vector2 endPosition) =>
        !World.Physics.Find(Probe.Line(bounds.Centre, endPosition), Layers.Ground, out Hit hit)
        || (MathF.Abs(endPosition.Y - bounds.Centre.Y) > 1 && hit.Node.GetAbove<Staircase>() is not null);

    /// <summary>The enemy who stands in the way of a throw.</summary>
    public Node? CheckEnemyIsInBetweenPath(Vector2 endPosition) =>
        World.Physics.Find(Probe.Line(bounds.Centre, endPosition), Layers.EnemyTouch, out Hit hit) ? hit.Node.Parent : null;

    public int GetCufflinkMineDamage(string weaponCOde) => LevelDataOf(weaponCOde)?.damage ?? 0;

    /// <param name="endsTurn">False from the pause in mid-air: the hero's flight ends it.</param>
    internal void LetFly(Vector3 from, Vector3 goal, bool endsTurn)
    {
        UpdateAmmoCount(1, usedWeapon ?? "");
        bool isGrenade = usedWeapon == Constants.GRENADE;
        if (isGrenade && endsTurn)
        {
            TriggerEnemyShoot();
            HandlePlayersTurnCompletion();
        }
        if (isGrenade)
            Mission?.enemyController.CheckAndTriggerVantrelActionAfterCufflinkMineExplosion();
        QuestManager.Count(isGrenade ? QuesTypes.kThrowGrenades : QuesTypes.kPlantMines);
        AnalyticsManager.FireAnalyticsEvent(isGrenade ? "grenade_usage" : "cuffinkMine_usage", null);
        cufflinkMinePosition = from;
        string name = isGrenade ? "Granade" : "CufflinkMine";
        if (World.Resources.Load<Template>("Prefabs/DevPrefabs/" + name)?.Build(from) is not { } thing || thing.Get<Body>() is not { } body)
            return;
        thing.Name = name;
        Vector2 push = ThrowSpeed(new(from.X, from.Y), new(goal.X, goal.Y)) * (body.Mass * Heave);
        body.AddImpulse(push);
        thing.Get<CufflinkMine>()?.Init(push);
        if (isGrenade)
            body.AddSpinImpulse(-1.5f);
    }

    /// <summary>The speed midway between the low and the high arc that lead there; if none does, towards the nearest point within reach.</summary>
    private Vector2 ThrowSpeed(Vector2 from, Vector2 to)
    {
        Vector2 way = to - from;
        float gravity = World.Physics.Gravity.Y, speed = MathF.Min(way.Length(), FastestThrow);
        float reach = speed * speed + way.Y * gravity;
        float spread = MathF.Sqrt(MathF.Max(0, reach * reach - way.LengthSquared() * gravity * gravity));
        float time = (MathF.Sqrt(2 * MathF.Abs(reach - spread)) + MathF.Sqrt(2 * MathF.Abs(reach + spread))) / (2 * MathF.Abs(gravity));
        if (time <= 0)
            return Vector2.Zero;
        Vector2 velocity = new(way.X / time, way.Y / time - gravity * time / 2);
        return velocity.Length() > speed ? Vector2.Normalize(velocity) * speed : velocity;
    }
}
