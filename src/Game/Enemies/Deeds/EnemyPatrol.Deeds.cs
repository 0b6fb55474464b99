namespace Velbrand;

// What the guard does now, and the names other code uses to ask for it.
public sealed partial class EnemyPatrol
{
    private readonly OnDuty onDuty;
    internal GuardDeed deed;
    internal EnemyState about = EnemyState.NormalWalk;

    public EnemyPatrol() => deed = onDuty = new(this);

    /// <summary>The guard's deed, by name.</summary>
    public string Doing => deed.GetType().Name;

    /// <summary>What the guard is doing on duty, or was doing until something got hold of him. Setting it ends what he did on duty.</summary>
    public EnemyState currentState
    {
        get => about;
        internal set
        {
            if (deed is OnDuty)
                GoOn(deed);
            about = value;
        }
    }

    /// <summary>The guard stands still, for the game's pause or for what he does.</summary>
    public bool isEnemyPaused => waits || deed.HoldsStill;

    public bool patrolDisable => deed.Stands;

    public bool isEnemyStunned => deed is Stunned;

    public float stunDuration => (deed as Stunned)?.Passed ?? 0;

    /// <summary>A dart has put the guard to sleep.</summary>
    public bool isCollapsed => deed is Asleep;

    public bool shooting => deed is TakingAim;

    /// <summary>The world waits, or has waited, for the hero.</summary>
    public bool shooted => deed is TakingAim { Now: not TakingAim.Stage.Raised };

    /// <summary>The guard has stopped the world, and holds his aim.</summary>
    public bool inCombatMode => deed is TakingAim { Now: TakingAim.Stage.Held };

    public Node? targetBarrel => (deed as TakingAim)?.Barrel;

    public bool targetedToBarrel => targetBarrel is not null;

    public Vector3 playerPosition => (deed as TakingAim)?.Punched ?? default;

    /// <summary>A dog runs at the hero.</summary>
    public bool inAttack => deed is Charging;

    /// <summary>False while the guard's own kick runs.</summary>
    public bool kickingAnimationFinished => deed is not StrikingHero;

    public bool isMeleeKick => deed is StrikingHero;

    /// <summary>The hero goes down, lies or rises after a blow of this guard.</summary>
    public bool enemykickedPlayer => player is { } hero && hero.enemyKicked == this;

    /// <summary>The hero is about to stab this guard, as the player told him.</summary>
    public bool clickedOnStabButton => player is { } hero && hero.IsAboutToStab(this);

    /// <summary>The hero has punched this big guard from behind, and does not get away before the guard has answered.</summary>
    public bool inHandMeeleAttack => player is { deed: Recovering { Opponent: { } opponent } } && opponent == this;

    public bool inForceSusipiciousMode => deed is Startled;

    /// <summary>The guard came through a door and is still on his way in.</summary>
    public bool spawnEnemyWalking => deed is WalkingIn;

    public bool forceWalkCompleted => deed is not (WalkingIn or Hurrying or Startled);

    /// <summary>A mine draws the guard, or will as soon as he can go there.</summary>
    public bool isMovingTowardscufflinkMine => lure is not null;

    /// <summary>The guard makes room for a comrade.</summary>
    public bool forceMove => deed is MakingRoom;

    /// <summary>Also true of the boss who flees: nobody deals with him any more.</summary>
    public bool isEnemyDied => deed is Killed or Fleeing;

    private AnyDeed? Hold => deed as HangingInAir ?? deed.From;

    /// <summary>The boss hangs in the air.</summary>
    public bool isPaused => Hold is not null;

    public bool isJumping => deed is Airborne { IsJumping: true };

    /// <summary>The boss is in a level dash, or on his way down.</summary>
    public bool isDashing => deed is Airborne { IsDashing: true };

    public float previousDashDist => (deed as Airborne)?.Left ?? 0;

    /// <summary>The boss flies in.</summary>
    public bool vantrelSpawned => deed is Flying { Enters: true };

    /// <summary>Shot out of the air, the boss falls.</summary>
    public bool midAirAttack => deed is ShotDown;

    public bool vantrelJumpingAway => deed is Evading;

    /// <summary>The boss flees.</summary>
    public bool isDeathSequenceStarted => deed is Fleeing;

    public bool enemyFallDown => deed is Floored;

    /// <summary>The guard neither falls nor rises.</summary>
    public bool falldownCompleted => deed is not Floored { IsStill: false };

    public int enemyFalldownTurns => (deed as Floored)?.Turns ?? 0;

    public bool isFalldownFromStab => deed is Floored { WasStabbed: true };

    public bool isCufflinkMineFalldown => deed is Floored { ByMine: true };

    /// <summary>The guard falls through the air.</summary>
    public bool canFallFromBalcony => deed is Toppling { Falls: true };

    /// <summary>A comrade has found the guard's body.</summary>
    public bool isSeenByEnemy => deed is Killed { IsFound: true };

    public bool fallWithDelay => deed is Killed { FallsSoon: true };

    public bool deathFallLeftSide => deed is Killed { Wound.FromRight: true };

    public bool inMovingPlatform => deed is Killed { IsCarried: true };

    /// <summary>Starts another deed. What the guard did until now is cut off.</summary>
    internal void Do(GuardDeed next)
    {
        if (next.MayHang)
            next.From = Hold;
        waits = false;
        combatDelayTimer = 0;
        AnyDeed.Change(ref deed, next, isCutOff: true);
    }

    /// <summary>The guard has finished a deed, unless something else took him over meanwhile.</summary>
    internal void GoOn(GuardDeed done, GuardDeed? next = null)
    {
        if (deed == done)
            AnyDeed.Change(ref deed, next ?? (GuardDeed?)done.From ?? onDuty, isCutOff: false);
    }

    /// <summary>If the guard is doing this, it is over.</summary>
    private void End<T>()
        where T : GuardDeed
    {
        if (deed is T)
            GoOn(deed);
    }

    /// <summary>Wherever the guard was going, he is not on his way any more.</summary>
    private void Arrive()
    {
        if (deed is WalkingIn or Hurrying)
            GoOn(deed);
    }

    /// <summary>Whatever the guard does next, he stands on his feet. A guard who falls over an edge keeps falling.</summary>
    private void BeOnFeet()
    {
        if (deed is Floored { Falls: false })
            GoOn(deed);
    }
}
