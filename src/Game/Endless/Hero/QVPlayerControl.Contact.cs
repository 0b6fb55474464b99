namespace Velbrand;

// A gunman whom the hero leaps into falls over. One whom he runs into kicks him.
public sealed partial class QVPlayerControl
{
    public bool isNearToExplosiveBarrel => nearExplosiveBarrel is not null;
    public IExplosive? nearExplosiveBarrel;

    public void CheckForEnemyHit(Collider other)
    {
        if (other.Node.GetAbove<QVEnemyPatrol>() is not { isEnemyDied: false, canFallFromBalcony: false, IsEnemyFallDown: false } gunman)
            return;
        if (deed is Airborne { HasHit: false } flight)
        {
            if (!MeetsHisBody(gunman, Node.Place))
                return;
            flight.HasHit = true;
            gunman.FallDown(new(GameManager.Instance.owDataHolder.masterValues?.enemyPunchDamage ?? 0) { By = HitBy.Kick });
            rigidBody.Velocity = Vector2.Zero;
        }
        else if (isGrounded && May(Allows.KnockDown) && gunman.CanKick && IsBefore(gunman))
        {
            Do(new Lying(this, gunman));
            gunman.KickPlayer();
        }
    }

    /// <summary>The kick has landed.</summary>
    /// <param name="endPosition">Where the hero slides to.</param>
    public void FallDown(QVEnemyPatrol enemy, Vector3 endPosition, int damage)
    {
        if (deed is not Lying)
            Do(new Lying(this, enemy));
        (deed as Lying)?.Fall();
        CheckAndDie(new(damage) { ThrowsBack = true });
    }

    /// <summary>The hero is up again.</summary>
    public void StoodBack() => (deed as Lying)?.StandUp();

    private bool IsEnemyInJumpAttackRange(QVEnemyPatrol gunman)
    {
        const float reach = 5;
        float way = gunman.Node.Place.X - Node.Place.X, time = way / rigidBody.Velocity.X;
        if (gunman is not { isEnemyDied: false, IsEnemyFallDown: false } || way > reach || rigidBody.Velocity.X <= 0)
            return false;
        Vector2 there = Node.Place + rigidBody.Velocity * time + World.Physics.Gravity * (rigidBody.GravityScale * time * time / 2);
        return there.Y > gunman.Node.Place.Y && MeetsHisBody(gunman, there);
    }

    /// <param name="place">Where the hero is, or will be.</param>
    private static bool MeetsHisBody(QVEnemyPatrol gunman, Vector2 place)
    {
        const float wide = 2.2f, high = 6.2f;
        Vector2 way = Vector2.Abs(gunman.Node.Place - place);
        return way.X <= wide && way.Y <= high;
    }

    /// <summary>Whether the gunman stands ahead, near enough to kick the hero.</summary>
    private bool IsBefore(QVEnemyPatrol gunman)
    {
        const float reach = 4.5f, step = 3;
        Vector2 way = gunman.Node.Place - Node.Place;
        return way.X >= 0 && way.X <= reach && MathF.Abs(way.Y) <= step;
    }

    /// <summary>The hero stops in front of a gunman, is kicked down, and gets up. If the kick fails he just runs on later.</summary>
    internal sealed class Lying(QVPlayerControl hero, QVEnemyPatrol kicker) : RunnerDeed(hero)
    {
        public QVEnemyPatrol Kicker => kicker;

        /// <summary>The hero flips up right in front of the gunman who kicked him: a tap already counts while he lies.</summary>
        public bool LeapsNext { get; set; }

        public override void Begin()
        {
            Hero.EndShot();
            Hero.rigidBody.Velocity = Vector2.Zero;
            Hero.animator.Set("IdleState", 0);
            Hero.animator.Fire("GoToIdle");
        }

        public void Fall()
        {
            if (Hero.IsFacingRight == kicker.IsFacingRight)
                Hero.IsFacingRight = !Hero.IsFacingRight;
            Hero.animator.Reset("BulletImpact");
            Hero.animator.Reset("GoToIdle");
            Hero.animator.Fire("FallDown");
            Sound.Play(Hero.physicalAudio, "sfx_body_hit_floor", Sound.AnyPitch);
        }

        public void StandUp()
        {
            Hero.IsFacingRight = true;
            Done();
            if (LeapsNext)
                Hero.Leap();
        }

        protected override void End(bool isCutOff) => kicker.MeleeKickFinished();
    }
}
