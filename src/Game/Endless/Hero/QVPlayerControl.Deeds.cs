namespace Velbrand;

// What the hero does now, and the names other code uses to ask for it. His arms are free meanwhile: he shoots while he runs and leaps.
public sealed partial class QVPlayerControl
{
    private readonly Running running;
    internal RunnerDeed deed;

    public QVPlayerControl() => deed = running = new(this);

    /// <summary>The hero's deed, by name.</summary>
    public string Doing => deed.GetType().Name;

    public bool isDead
    {
        get => deed is Dead;
        internal set
        {
            if (value)
                Do(new Dead(this));
        }
    }

    public bool IsJumping => deed is Leaping;

    internal bool IsInSomersault => deed is Leaping { HasTurned: true };

    public bool isDashing => deed is Dashing;

    public Vector3 JumpStartPosition => (deed as Airborne)?.Start ?? default;

    public Vector2 jumpFinalPosition => (deed as Airborne)?.Goal ?? default;

    /// <summary>The hero has knocked over a gunman in this leap.</summary>
    public bool zuvekHitEnemy => deed is Airborne { HasHit: true };

    public bool playerKickedEnemy => zuvekHitEnemy;

    /// <summary>The mouth of a duct has stopped the hero's leap.</summary>
    public bool jumpFromAirVentExit => deed is Dropping;

    /// <summary>The hero has dropped or crawled out of a duct, and is not quite up yet.</summary>
    public bool inJumpEndAnim => deed is Landing or CrawlingOut;

    public bool IsInAirVent => deed is Crawling;

    public bool isOpeningDoor => deed is OpeningDoor;

    public bool inBulletImpact => deed is Staggering;

    public bool IsPlayerFallDown => deed is Lying;

    /// <summary>The gunman whose kick throws the hero down.</summary>
    public QVEnemyPatrol? enemyKicked => (deed as Lying)?.Kicker;

    /// <summary>Nothing hurts the hero, and he does nothing.</summary>
    public bool IsInLift => deed is InLift;

    /// <summary>Nobody sees the hero in a duct.</summary>
    public bool CanTargetInAirvent() => deed is not (Climbing or Crawling);

    public bool CanPlayerClimbBox() => May(Allows.Catch);

    private bool May(Allows what) => (deed.Allows & what) != 0;

    /// <summary>Starts another deed. What the hero did until now is cut off. Nothing follows his death.</summary>
    private void Do(RunnerDeed next)
    {
        if (!isDead)
            AnyDeed.Change(ref deed, next, isCutOff: true);
    }

    /// <summary>What the hero of the tower does.</summary>
    internal abstract class RunnerDeed(QVPlayerControl hero) : AnyDeed(hero)
    {
        /// <summary>What the hero may begin meanwhile, and what may be done to him. In the tower no leap is aimed: it just begins.</summary>
        public virtual Allows Allows => Allows.Nothing;

        /// <summary>The hero can break off and run on.</summary>
        public virtual bool IsBrief => false;

        protected QVPlayerControl Hero { get; } = hero;

        /// <summary>The hero has finished, and runs on or goes on to the next deed.</summary>
        protected void Done(RunnerDeed? next = null) => Hero.Do(next ?? Hero.running);
    }
}
