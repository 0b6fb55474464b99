namespace Velbrand;

// Mines and grenades fly in a bow to the point that was tapped.
public sealed partial class PlayerControl
{
    private const float FarThrow = 20, FastestThrow = 30;

    /// <summary>What is thrown falls nine times as fast as other things, so it is thrown three times as hard.</summary>
    private const float Heave = 3;

    /// <summary>A grenade ends his turn at once.</summary>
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
        if (Mission is not { mainDriver.mainCamera: { } camera } mission)
            return;
        isThrowing = true;
        SetVelocityZero();
        mission.inputController.MobilityEnabled = false;
        isCufflinkMinePlaced = isInIdleState = false;
        usedWeapon = selectedWeapon;
        positionCufflinkGranade = new(camera.ToWorld(tappedPosition), Node.Position.Z);
        CheckAndFlip(positionCufflinkGranade.X - Node.Place.X);
        animator.Fire("CufflinkMineThrow");
        animator.Set("MineThrowingState", isPaused ? ThrowInAir() : IsFarThrow ? 1 : 0);
    }

    /// <summary>It leaves his hand.</summary>
    public void ThrowCufflinkMine()
    {
        UpdateAmmoCount(1, usedWeapon ?? "");
        bool isGrenade = usedWeapon == Constants.GRENADE;
        QuestManager.Count(isGrenade ? QuesTypes.kThrowGrenades : QuesTypes.kPlantMines);
        if (isGrenade)
        {
            if (!isPaused)
            {
                TriggerEnemyShoot();
                HandlePlayersTurnCompletion();
            }
            Mission?.enemyController.CheckAndTriggerVantrelActionAfterCufflinkMineExplosion();
        }
        AnalyticsManager.FireAnalyticsEvent(isGrenade ? "grenade_usage" : "cuffinkMine_usage", null);

        Vector2 hand = isPaused ? new(0.8f, 2) : IsFarThrow ? new(-0.9f, 5.8f) : new(1.2f, 3);
        cufflinkMinePosition = Node.Position + new Vector3(IsFacingRight ? hand.X : -hand.X, hand.Y, 0);
        if (isPaused)
        {
            Mission?.inputController.IsEnabled = true;
            isThrowing = false;
            EndPauseState(false, Constants.GRENADE);
        }
        else
            StartRoutine(SetIdleAfterThrowWithDelay(IsFarThrow ? 0.45f : 0.3f));
        LetGo(isGrenade ? "Granade" : "CufflinkMine", isGrenade);
        isCufflinkMinePlaced = true;
    }

    public IEnumerator<Wait> SetIdleAfterThrowWithDelay(float delay)
    {
        yield return delay;
        Mission?.inputController.IsEnabled = true;
        isThrowing = false;
        SetIdleState();
    }

    /// <summary>He puts away what he was about to throw.</summary>
    public void ExitCufflinkMineMode()
    {
        isCufflinkMinePlaced = true;
        isMovingToPlaceMine = isThrowing = false;
        if (isJumping)
            return;
        rigidBody.Velocity = Vector2.Zero;
        movementDirection = Vector2.Zero;
    }

    public int GetCufflinkMineDamage(string weaponCOde) => LevelDataOf(weaponCOde)?.damage ?? 0;

    private bool IsFarThrow
    {
        get
        {
            Vector3 way = positionCufflinkGranade - Node.Position;
            return MathF.Abs(way.X) + MathF.Abs(way.Y) > FarThrow;
        }
    }

    private int ThrowInAir()
    {
        Vector3 way = positionCufflinkGranade - Node.Position;
        float angle = MathF.Atan2(way.Y + 2, MathF.Abs(way.X) + 0.8f) * (180 / MathF.PI);
        return angle < -30 ? 2 : angle > 30 ? 4 : 3;
    }

    private void LetGo(string name, bool isGrenade)
    {
        if (World.Resources.Load<Blueprint>("Prefabs/DevPrefabs/" + name)?.Build(cufflinkMinePosition) is not { } thing || thing.Get<Body>() is not { } body)
            return;
        thing.Name = name;
        Vector2 push = ThrowSpeed(new(cufflinkMinePosition.X, cufflinkMinePosition.Y), new(positionCufflinkGranade.X, positionCufflinkGranade.Y)) * (body.Mass * Heave);
        body.AddImpulse(push);
        thing.Get<CufflinkMine>()?.Init(push);
        if (isGrenade)
            body.AddSpinImpulse(-1.5f);
    }

    /// <summary>Midway between the low and the high bow that lead there; as near as he can throw if none does.</summary>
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
