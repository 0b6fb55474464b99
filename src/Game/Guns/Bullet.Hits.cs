/*
 * Decides what a flying bullet does to a collider that is not solid. TouchBegan asks Hits, which
 * sorts by the layer and tag of what was touched and passes on to one method for each kind of
 * victim; true sends the bullet back to the pool, false lets it fly on. Who fired is read from the
 * bullet's own layer and the components of its owner, so both must stay as Launch set them until
 * the hit is settled. The bullet's number in its burst decides whether it counts, and whether it
 * triggers the hero's turn action.
 */
namespace Velbrand;

// Whom a bullet hurts: guards, guns and turrets hit the hero, hacked guns hit guards, and the hero hits the target that was tapped.
public sealed partial class Bullet
{
    private static LevelManager? Mission => LevelManager.Instance;

    private static PlayerControl? Hero => Mission?.playerController;

    /// <summary>
    /// Holds only in flight: Launch sets the layer, and ResetBullet puts it back to the default.
    /// </summary>
    private bool IsHeros => Node.Layer == Layers.HeroBullet;

    /// <summary>Whether the bullet ends there.</summary>
    private bool Hits(Collider other)
    {
        // Asked first, because with a runner present none of the rules below apply.
        if (Mission?.qvPlayerController is { } runner)
            return HitsInEndlessMode(runner, other);
        if (Hero is not { } hero)
            return false;
        Node node = other.Node;
        if (node.Layer == Layers.HitBox)
            return node.Tag switch
            {
                Tags.Player => HitsHero(hero),
                Tags.Enemy => HitsGuard(hero, node),
                Tags.CCCamera => IsHeros && hero.shootObject == ShotAt.Camera && HitsCamera(hero, node),
                _ => false,
            };
        // Only the box collider counts as the gun's body; its colliders of other shapes let the
        // bullet through.
        if (node.Layer == Layers.SentryGun)
            return IsHeros && other is BoxCollider && HitsSentryGun(hero, node);
        if (node.Layer == Layers.WallTurret)
            return IsHeros && other is BoxCollider && HitsTurret(hero, node);
        if (node.Layer == Layers.Explosives)
            return HitsExplosive(hero, node);
        // The glass gets the signed distance flown: 3 after three units to the right, -3 to the
        // left. The bullet itself flies on.
        if (node.Get<GlassScattering>() is { glassBroken: false } glass)
            glass.TentativeCollisionCheck(Node.Place.X - startPos.X);
        return false;
    }

    private bool HitsHero(PlayerControl hero)
    {
        // A guard who aims at a barrel cannot hit the hero by accident: his bullet passes through.
        if (Node.Layer == Layers.EnemyBullet)
            return owner?.Get<EnemyPatrol>() is { targetedToBarrel: false } guard && HitsHero(hero, guard);
        int damage;
        // Guns and turrets fire bursts of four, so each bullet carries a quarter, rounded down: 50
        // becomes 12 a bullet, 48 for the burst. Once hacked, they no longer hurt the hero.
        if (Node.Layer == Layers.SentryGunBullet && owner?.Get<SentryGun>() is { isSentryGunHacked: false } gun)
            damage = gun.GetSentryGunDamageValue() / 4;
        else if (Node.Layer == Layers.WallTurretBullet && owner?.Get<WallTurret>() is { isTurretHacked: false } turret)
            damage = turret.GetTurretDamageValue() / 4;
        // Bullets that the helicopter fired before the hero was in the duct do not follow him there.
        else if (Node.Layer == Layers.WallTurretBullet && owner?.Get<Chopper>() is not null
            && hero is { isDead: false, IsInAirVent: false, inAirVentJump: false })
        {
            hero.CheckAndTriggerTurnAction();
            hero.CheckAndDie(new(2500) { Effect = EffectType.kTurretDeath, IsVolley = true });
            return true;
        }
        else
            return false;

        // A burst triggers the turn action once, with its first bullet, though each bullet does
        // damage.
        if (bulletIndex == 0)
            hero.CheckAndTriggerTurnAction();
        hero.CheckAndDie(new(damage) { From = owner, Effect = EffectType.kTurretDeath, Staggers = true });
        // The bullet flies the way the hero faces, so it struck him from behind.
        if (hero.isDead && Node.Layer == Layers.SentryGunBullet && body.Velocity.X > 0 == hero.IsFacingRight)
            hero.CheckAndFlipAfterDeath(true);
        return true;
    }

    private bool HitsHero(PlayerControl hero, EnemyPatrol guard)
    {
        int damage = guard.propertiesComponent.playerDamage;
        // Worked out before the damage is dealt, while the hero's lives are still those from
        // before the hit: 30 lives against 30 damage leave 0, which is less than 1.
        bool tearsApart = hero.GetPlayerLifes() - damage < 1 && guard.Kind.TearsApart;
        if (bulletIndex == 0)
            hero.CheckAndTriggerTurnAction();
        // The first guard cannot hurt the hero while the player learns to shoot in the air.
        if (!Lessons.IsFirstOpponent(guard) || !hero.JumpingFromMidAirShoot())
            hero.CheckAndDie(new(guard.enemyBehaviour.IsEnemyOslanType() ? damage / 4 : damage)
            {
                From = guard.Node, Clip = tearsApart ? "BazookaDeath" : null, Staggers = true,
            });
        // Both face the same way, so the guard shot the hero in the back.
        if (hero.isDead && hero.IsFacingRight == guard.Node.Scale.X >= 0)
            hero.CheckAndFlipAfterDeath(true);
        return true;
    }

    private bool HitsGuard(PlayerControl hero, Node node)
    {
        if (IsHeros && hero.shootObject == ShotAt.StoryFigure)
        {
            // One bullet is enough for a story figure; the later ones of a burst, and those that
            // meet a dead figure, fly on.
            if (bulletIndex != 0 || node.GetAbove<NarrativeEnemyBehaviour>() is not { isDead: false } character)
                return false;
            character.Die();
            return true;
        }
        if (node.GetAbove<EnemyPatrol>() is not { } guard)
            return false;
        // The hero's bullet passes through every guard but the one it was fired at.
        if (IsHeros)
            return hero.shootObject == ShotAt.Enemy && guard.Node == target && HitsTarget(hero, guard);
        // Compares with what the device aims at now, not with the target stored in the bullet. If
        // the device has turned to another guard meanwhile, the bullet passes through this one.
        bool isGun = owner?.Get<SentryGun>() is { isSentryGunHacked: true } gun && gun.targetObject == guard.Node;
        bool isTurret = owner?.Get<WallTurret>() is { isTurretHacked: true } turret && turret.targetObject == guard.Node;
        if (guard.isEnemyDied || !(isGun || isTurret))
            return false;
        KillByDevice(guard, owner!);
        // The objective counts sentry guns only, while the quest below counts turrets as well.
        if (isGun)
            Mission?.objectiveController.UpdateObjective(ObjectiveType.KillUsingSentryGun);
        QuestManager.Count(QuesTypes.kKillByHackingSentryGun);
        return true;
    }

    private bool HitsTarget(PlayerControl hero, EnemyPatrol guard)
    {
        // A guard who is already dead still stops the bullets aimed at him, so the rest of a burst
        // ends in him.
        if (guard.isEnemyDied)
        {
            if (guard.IsBoss)
                guard.CheckandEndPlayerMidAirStateAfterVantrelDeath();
            return true;
        }
        int bullets = Gun.ShotOf(hero.usedWeapon).Bullets;
        if (bullets == 1 && bulletIndex != 0)
            return false;
        guard.bulletHit = true;
        // A burst splits the weapon's damage evenly, so 40 over 4 bullets is 10 each; a single
        // bullet takes its damage from the guard instead.
        int damage = bullets > 1 ? hero.GetDamageCount(hero.usedWeapon, guard) / bullets : guard.GetHealthDamageCount();
        guard.CheckAndDie(hero.WoundWith(hero.usedWeapon, damage));
        return true;
    }

    /// <summary>A gun that changed sides kills with one bullet.</summary>
    private static void KillByDevice(EnemyPatrol guard, Node device)
    {
        // The damage equals all the lives he has left, whatever the device's own damage value is.
        guard.CheckAndDie(new(guard.propertiesComponent.lives) { FromRight = device.Place.X > guard.Node.Place.X, Clip = DeathClip.BigGun });
        guard.effectsManager?.ShowEffect(EffectType.kTurretDeath, true);
        guard.SetEffectRotation(EffectType.kTurretDeath, device);
    }

    private bool HitsCamera(PlayerControl hero, Node node)
    {
        // A destroyed camera still stops the bullet, but takes no more damage.
        if (node.Get<CCCameraHolder>()?.targetCameraController is not { isCameraDead: false } eye)
            return true;
        if (DamageOf(hero) is not { } damage)
            return false;
        eye.CheckAndDie(damage);
        return true;
    }

    private bool HitsSentryGun(PlayerControl hero, Node node)
    {
        // Asked before the hero's aim: a destroyed gun stops any of his bullets, a working one
        // only those meant for it.
        if (node.GetBelow<SentryGun>() is not { isSentryGunDied: false } gun)
            return true;
        if (hero.shootObject != ShotAt.SentryGun || DamageOf(hero) is not { } damage)
            return false;
        gun.CheckAndDie(damage);
        return true;
    }

    private bool HitsTurret(PlayerControl hero, Node node)
    {
        if (node.Get<WallTurret>() is not { isTurretDead: false } turret)
            return true;
        if (hero.shootObject != ShotAt.WallTurret || DamageOf(hero) is not { } damage)
            return false;
        turret.CheckAndDie(damage);
        return true;
    }

    private bool HitsExplosive(PlayerControl hero, Node node)
    {
        // An explosive goes off only for the first bullet of the hero's burst, for a guard sent to
        // shoot this very one, or for the helicopter, which needs no target but a living hero.
        bool isHerosTarget = IsHeros && bulletIndex == 0 && hero.shootObject == ShotAt.Explosive && node == target;
        bool isGuardsTarget = Node.Layer == Layers.EnemyBullet && owner?.Get<EnemyPatrol>() is { targetedToBarrel: true } && node == target;
        bool isFromAbove = owner?.Get<Chopper>() is not null && !hero.isDead;
        if (!isHerosTarget && !isGuardsTarget && !isFromAbove)
            return false;
        bool acted = false;
        if (node.GetBelow<ExplosiveBarrel>() is { canShoot: true } barrel)
        {
            barrel.StartExplosion(0);
            acted = true;
        }
        // The helicopter sets off barrels but leaves other props alone.
        if (!isFromAbove && node.GetBelow<ShootableProp>() is { canShoot: true } prop)
        {
            prop.OnPropShot();
            acted = true;
        }
        // Bullets of the helicopter go on through whatever they set off; others end only where
        // something reacted.
        return acted && !isFromAbove;
    }

    /// <summary>The bullets of the rifle share its damage; of other bursts only the first counts.</summary>
    private int? DamageOf(PlayerControl hero)
    {
        // Null means that this bullet does not count, and the callers then let it fly on. The
        // division drops the remainder: 50 over 4 bullets is 12 each.
        int bullets = Gun.ShotOf(hero.usedWeapon).Bullets;
        return bullets > 1 || bulletIndex == 0 ? hero.GetDamageCount(hero.usedWeapon, null) / bullets : null;
    }
}
