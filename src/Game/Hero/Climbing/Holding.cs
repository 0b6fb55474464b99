namespace Velbrand;

/// <summary>A ledge or a wall has caught the hero: he hangs by his hands or clings to the wall.</summary>
/// <param name="place">Where the hero holds on.</param>
/// <param name="top">Where he will stand once he has climbed up.</param>
internal sealed class Holding(PlayerControl hero, Vector3 place, Vector3 top) : Deed(hero)
{
    private const float CatchTime = 0.3f, ReachTime = 0.08f, OnPlatform = 0.1f;

    public bool IsWall { get; init; }

    public bool FacesRight { get; init; }

    /// <summary>The hero came flying. False: he stood below and reaches up.</summary>
    public bool IsCaught { get; init; }

    public Vector3 Place => place;

    public Vector3 Top => top;

    /// <summary>Selects one of the two versions of each clip of a hold.</summary>
    private float Version => IsWall ? 0 : 1;

    /// <summary>No dog gets at a hero who hangs.</summary>
    public override Allows Allows => IsCarried ? Allows.AimAtHim : Allows.Aim | Allows.Strike | Allows.AimAtHim | Allows.Turn;

    public override void Begin()
    {
        Controls.Take(this);
        Hero.rigidBody.Frozen = Axes.All;
        if (IsCaught)
        {
            Hero.Animator.Set(PlayerControl.JumpVelocity, 0);
            Hero.Animator.Fire("JumpToHang");
            Hero.Animator.Set("JumpToClingOrHang", Version);
            Hero.IsPlayerAccessible = false;
            Carry(place, Hero.isOnMovingPlatform ? OnPlatform : CatchTime, TakeHold);
            Hero.IsFacingRight = FacesRight;
            return;
        }
        Hero.Animator.Set(PlayerControl.Speed, 0);
        Hero.Animator.Fire("IdleToHangOrCling");
        Hero.Animator.Set("IdleToHangOrClingState", Version);
        Carry(Hero.Node.Position with { X = place.X }, Hero.isOnMovingPlatform ? OnPlatform : ReachTime, PullUpToIt);
    }

    /// <summary>A push towards the ledge is up, away from it is down. Both end the hero's turn.</summary>
    public override void Push(JoyStickDirection direction)
    {
        switch (direction)
        {
            case JoyStickDirection.Up:
            case JoyStickDirection.Right when Hero.IsFacingRight:
            case JoyStickDirection.Left when !Hero.IsFacingRight:
                ClimbUp();
                break;
            default:
                LetGoAndFall();
                break;
        }
    }

    /// <param name="victim">The guard who lies up there, and is stabbed.</param>
    public void ClimbUp(EnemyPatrol? victim = null) => Done(new PullingUp(Hero, top) { IsWall = IsWall, Victim = victim });

    public void LetGoAndFall()
    {
        ShowLettingGo();
        Done(new Falling(Hero) { IsOutOfHold = true });
        Hero.TriggerEnemyShoot();
        Hero.HandlePlayersTurnCompletion();
    }

    /// <summary>The hero was carried to a place where he can stand.</summary>
    public void StepOff()
    {
        Done();
        Hero.BeIdle();
    }

    public void ShowLettingGo()
    {
        Hero.Animator.Fire("HangToFall");
        Hero.Animator.Set("ClingOrHangToFall", Version);
    }

    protected override void End(bool isCutOff) => Hero.rigidBody.Frozen = Axes.Rotation;

    /// <summary>The hero stands below the place and pulls himself up to it.</summary>
    private void PullUpToIt()
    {
        Hero.IsFacingRight = FacesRight;
        if (!Hero.isOnMovingPlatform)
        {
            Carry(Hero.Node.Position with { Y = place.Y }, ReachTime, TakeHold);
            return;
        }
        bool isRising = Hero.balconyObject?.GetAbove<MovingPlatform>() is not { PlatformMovingUp: false };
        Hero.Node.Position = Hero.Node.Position with { Y = Hero.Node.ToWorld(new Vector3(0, isRising ? -5 : -6, 0)).Y };
        TakeHold();
    }

    private void TakeHold()
    {
        Sound.Play("sfx_hero_climb", Sound.AnyPitch, volume: 0.5f);
        Controls.Give(this);
        Hero.Animator.Reset("IdleToHangOrCling");
        Hero.Animator.Fire("Hang");
        Hero.Animator.Set("ClingOrHangPose", Version);
        Hero.SetVelocityZero();
    }
}
