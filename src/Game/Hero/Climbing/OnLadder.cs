namespace Velbrand;

/// <summary>
/// The hero is on a ladder: on his way to the rungs, on them, or on his way off. The floors that let him through are solid again afterwards.
/// </summary>
/// <param name="stop">The ladder's stop, on whose line the hero climbs.</param>
internal sealed class OnLadder(PlayerControl hero, LadderStop? stop) : Deed(hero)
{
    public const string Climbing = "Climbing";
    private const float Speed = 10, Hurry = 1.5f;

    public LadderStop? Stop { get; set; } = stop;

    /// <summary>The hero holds the rungs.</summary>
    public bool IsHeld { get; set; }

    /// <summary>The hero is on his way from the rungs to where he will stand.</summary>
    public bool IsLeaving { get; private set; }

    /// <summary>The hero climbs on to the next floor without the stick: 1 is up, -1 down.</summary>
    public int Goes { get; set; }

    public void TakeHold()
    {
        IsHeld = true;
        Hero.holdTime = 0;
        Hero.Animator.Set(Climbing, true);
        Hero.maxSpeed = Speed;
        Hero.rigidBody.GravityScale = 0;
    }

    /// <param name="place">Where the hero will stand.</param>
    public void StepOff(Vector3 place, float seconds)
    {
        IsLeaving = true;
        Carry(place, seconds, () => Done());
    }

    public void StepOntoRope() => Done(new OnRope(Hero));

    public override Allows Allows =>
        Allows.Stick | Allows.Aim | Allows.AimAtHim | Allows.Turn | (Hero.inCombatMode && Goes == 0 ? Allows.Offers | Allows.Shoot : Allows.Nothing);

    public override void Step()
    {
        if (!IsHeld || IsCarried)
            return;
        int way = Hero.IsWalkBlocked && !(Hero.inCombatMode && Goes != 0) ? 0 : Wanted();
        Hero.Animator.Set(PlayerControl.Speed, way * way * Speed);
        Hero.rigidBody.Velocity = new(0, way * Speed * Hurry);
        if (Stop is { } line)
            Hero.Node.Place = Hero.Node.Place with { X = line.Node.Place.X };
    }

    /// <summary>In a fight the stick is a move: on to the next floor, or off the rungs.</summary>
    public override void Push(JoyStickDirection direction)
    {
        if (!Hero.inCombatMode || !IsHeld || IsCarried || Goes != 0)
            return;
        if (direction is JoyStickDirection.Up or JoyStickDirection.Down)
            Goes = direction == JoyStickDirection.Up ? 1 : -1;
        else
            Hero.DropDown();
        Hero.TriggerEnemyShoot();
        Hero.HandlePlayersTurnCompletion();
    }

    protected override void End(bool isCutOff)
    {
        Stop?.Close();
        if (!IsHeld)
            return;
        Hero.holdTime = 0;
        Hero.Animator.Set(Climbing, false);
        // The hero stands still, whatever his speed on the rungs was.
        Hero.Animator.Set(PlayerControl.Speed, 0);
        Hero.maxSpeed = PlayerControl.UsualSpeed;
        Hero.rigidBody.GravityScale = PlayerControl.UsualGravity;
        if (!Hero.isJumping && !Hero.isDead)
            Hero.Animator.Fire(PlayerControl.GoToIdle);
        Hero.ReturnToDepth();
    }

    private int Wanted()
    {
        int stick = MathF.Sign(Hero.movementDirection.Y);
        // A push to the side changes nothing: it leads nowhere from the rungs, and the hero would stop between two floors.
        if (!Hero.inCombatMode && Hero.movementDirection != Vector2.Zero && !Hero.Stick.IsSideways)
            Goes = 0;
        if (Goes != 0)
            return Goes;
        bool mayNot = Hero.isPlayerTargeted || MathF.Abs(Hero.movementDirection.Y) <= 0 || stick < 0 && PlayerControl.IsLadderLesson;
        return mayNot ? 0 : stick;
    }
}
