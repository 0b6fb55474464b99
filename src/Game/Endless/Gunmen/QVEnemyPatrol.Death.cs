/*
 * Hits lower the gunman's lives through UpdateHealth, and when none are left Die replaces his
 * current deed with Killed, which serves shots, fire, loads and landings alike. Killed takes over
 * a fall in progress, picks the clip from the wound and the former deed, and starts the timed
 * effects. Burning is a routine that calls CheckAndDie at intervals until its time runs out or he
 * dies. Dying needs a Hero; without one the deed stays as it was.
 */
namespace Velbrand;

// What hits do to the gunman, and how he dies.
public sealed partial class QVEnemyPatrol
{
    private bool isBurning;
    private float burnTime;

    public void CheckAndDie(Wound wound)
    {
        if (isEnemyDied)
            return;
        UpdateHealth(wound.Damage);
        if (propertiesComponent.lives <= 0)
            Die(wound);
        else if (Hero is { IsGunEquipped: true })
        {
            ShowBlood(wound);
            SetBulletImpactEffect();
        }
        string groan = World.Random.Next(5) >= 3 ? "sfx_enemy_damage2" : "sfx_enemy_damage1";
        // Whoever dies of it has cried out already.
        if (!isEnemyDied)
            Play(groan, 0.15f);
        attackedByGun = false;
    }

    public void UpdateHealth(int damageCount)
    {
        // Lives can end below zero: 30 less 50 gives -20, so callers test for <= 0. Once they are
        // used up, further damage changes nothing.
        if (propertiesComponent.lives <= 0)
            return;
        propertiesComponent.lives -= damageCount;
        badge?.Show(propertiesComponent.lives);
    }

    public void ApplyBurn(int dps)
    {
        // Fresh fire restarts the clock of a running burn but starts no second routine, so burns
        // do not stack and the damage of the first one stays.
        burnTime = 0;
        if (!isBurning)
            StartRoutine(Burn((int)(dps * GameConstants.DPS_INTERVAL), GameConstants.DPS_INTERVAL));
    }

    public void PerformLaserDeath()
    {
        const int all = 10000;
        if (!isEnemyDied)
            ApplyBurn(all);
    }

    /// <summary>A load has fallen on the gunman.</summary>
    public void HitByShootProp()
    {
        if (isEnemyDied)
            return;
        UpdateHealth(Math.Max(1, propertiesComponent.lives));
        Die(new() { Clip = DeathClip.Crushed });
    }

    public void BulletImpactFinished() => ResumeEnemy();

    /// <summary>The gunman reels, unless he is about to fire.</summary>
    private void SetBulletImpactEffect()
    {
        if (deed is not HoldingPost || Hero is not { } hero)
            return;
        // Facing opposite ways means the hit came from the front, which gives 1; facing the same
        // way gives 0.
        animator.Set("ImpactDirection", hero.IsFacingRight != IsFacingRight ? 1 : 0);
        animator.Fire("BulletImpact");
    }

    private void Die(Wound wound)
    {
        // The old deed goes into Killed because Do is about to replace it, and the clip and any
        // fall depend on it.
        if (!isEnemyDied && Hero is { } hero)
            Do(new Killed(this, hero, deed, wound));
    }

    private void AdjustBloodPoolEffectPosition()
    {
        // Asked when the delay is over: a body still in the air gets its pool on landing, from
        // Toppling.Step.
        if (!canFallFromBalcony)
            effectsManager?.ShowEffect(EffectType.kBloodPool, true);
    }

    private void ShowBlood(Wound wound)
    {
        const float time = 1;
        if (wound.By == HitBy.Fire)
            return;
        bool isFromBehind = Hero is { } hero && hero.IsFacingRight == IsFacingRight;
        effectsManager?.ShowEffect(isFromBehind ? EffectType.kBloodSpill : EffectType.kHitBlood, true);
        if (effectsManager is { } effects && !isEnemyDied)
            StartRoutine(effects.DisableEffects(time));
    }

    private IEnumerator<Wait> Burn(int damage, float interval)
    {
        isBurning = true;
        effectsManager?.ShowEffect(EffectType.kBurn, true);
        // The first hit comes before the first wait and the limit is inclusive: with an interval
        // of 1, a duration of 3 would give hits at 0, 1, 2 and 3.
        while (burnTime <= GameConstants.BURN_DURATION && !isEnemyDied)
        {
            CheckAndDie(new(damage) { By = HitBy.Fire });
            yield return interval;
            burnTime += interval;
        }
        effectsManager?.StopEffect(EffectType.kBurn, true);
        isBurning = false;
    }

    private static void Play(string clip, float spread) => Sound.Play(clip, Sound.PitchWithin(spread));

    /// <param name="before">What the gunman was doing.</param>
    internal sealed class Killed(QVEnemyPatrol gunman, QVPlayerControl hero, GunmanDeed before, Wound wound) : Toppling(gunman)
    {
        public Wound Wound { get; } = wound;

        public override void Begin()
        {
            const float effectTime = 1.5f, bleeds = 0.7f;
            // HandlePause may have stopped the animator while another gunman fired; the death clip
            // needs it running.
            Gunman.animator.On = true;
            Gunman.HealthPointsBg?.Active = false;
            Gunman.bulletHit = false;
            // Toppling.Step goes on with the fall only if Falls is carried over. Without
            // DropHeight, which starts at infinity, an arc would turn at once into a straight
            // drop.
            if (before is Toppling { Falls: true } fall)
                (Falls, DropHeight) = (true, fall.DropHeight);
            if (Mission is { } mission)
                mission.enemiesKilled++;
            Show(Wound.Clip ?? (before is Asleep ? DeathClip.Stab : null));
            // A dead gunman stops nobody.
            Gunman.boxCollider.On = false;
            Play($"sfx_enemy_die{Gunman.World.Random.Next(1, 4)}", 0.15f);
            if (Gunman.effectsManager is { } effects)
                Gunman.StartRoutine(effects.DisableEffects(effectTime));
            if (Wound.Clip != DeathClip.Crushed)
                Gunman.Later(bleeds, Gunman.AdjustBloodPoolEffectPosition);
        }

        private void Show(string? clip)
        {
            Animator animator = Gunman.animator;
            bool isFromBehind = hero.IsFacingRight == Gunman.IsFacingRight;
            if (clip == DeathClip.Mine)
            {
                Gunman.effectsManager?.ShowEffect(EffectType.kExplosionDeath, true);
                animator.Set("CufflinkMineDirection", Wound.FromRight ? 1 : 0);
                animator.Fire(DeathClip.Mine);
            }
            else if (clip == DeathClip.Crushed)
            {
                Gunman.effectsManager?.ShowEffect(EffectType.kCrushed, true);
                Gunman.figure.On = false;
            }
            else if (clip is not null)
            {
                // A sleeper dies in the pose he lies in. Otherwise a stab from behind gives
                // FromFace, 1, and one from the front FromBack, 0.
                animator.Set("StabDeathState", before is Asleep sleep ? sleep.Pose : isFromBehind ? FromFace : FromBack);
                // The gunman with the rocket launcher is thrown over by a shot from behind.
                animator.Set("BigGunDeathState", Gunman.IsEnemyBazookaType && Gunman.IsFacingRight != Wound.FromRight ? 4 : 0);
                animator.Fire(clip);
            }
            else
            {
                Gunman.ShowBlood(Wound);
                animator.Fire(isFromBehind ? DeathClip.FromBehind : hero.IsGunEquipped ? DeathClip.Gun : "Die");
            }
        }
    }
}
