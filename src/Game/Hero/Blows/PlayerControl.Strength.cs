namespace Velbrand;

// The damage of the hero's blows, and what other code asks about them.
public sealed partial class PlayerControl
{
    public int GetStealthAttackDamage() => KnifeDamage(0);

    public int GetStabAttackDamage() => KnifeDamage(1);

    public int GetHandAttackDamage() => LevelDataOf(Constants.HAND_ACTIONS)?.damage ?? 0;

    /// <summary>What the hero does to a guard before him.</summary>
    /// <param name="weapon">Its code in the catalogue.</param>
    internal Wound WoundWith(string? weapon, int damage, HitBy by = HitBy.Other, string? clip = null) =>
        new(damage) { By = by, Weapon = Weapons.InHand(weapon), FromRight = !IsFacingRight, Clip = clip };

    internal Wound WoundWithFist() => WoundWith(Constants.HAND_ACTIONS, GetHandAttackDamage(), HitBy.Fist, DeathClip.Stab);

    internal Wound WoundFromBehind() => WoundWith(Constants.KNIFE, GetStealthAttackDamage(), HitBy.Blade) with { IsQuiet = true };

    /// <summary>By the blade in the hero's shoe: a blow, or a kick in flight.</summary>
    internal Wound WoundWithShoe(HitBy by) =>
        WoundWith(Constants.SHOE_KNIFE, GetDamageCount(Constants.SHOE_KNIFE, null), by, by == HitBy.Blade ? DeathClip.ShoeKnife : null);

    /// <summary>The hero has no knife at all, and this weapon is missing or used up: his fists are offered instead.</summary>
    public bool CanShowHandAction(string weaponCode)
    {
        if (Player.selectedArmories is null || GetArmoryInSelectedArmories(Constants.KNIFE) is not null)
            return false;
        return GetArmoryInSelectedArmories(weaponCode) is null
            || Game.owDataHolder.GetArmory(weaponCode) is not { ammoCount: > 0 } weapon
            || weapon.usedAmmoCount >= (LevelDataOf(weaponCode)?.ammoUseLimit ?? 0);
    }

    /// <summary>All guards hide their icons while a blow begins.</summary>
    public void DisbaleGameIconsInMeleeAttack() => OnEnterCombatMode?.Invoke();

    public bool IsEnemyBehindZuvek(EnemyPatrol enemyPatrol) => AreInLine(Node, enemyPatrol.Node);

    public bool IsZuvekBehindEnemy(EnemyPatrol enemyPatrol) => AreInLine(enemyPatrol.Node, Node);

    /// <summary>Both look the same way, and the second is behind the first.</summary>
    private static bool AreInLine(Node first, Node second)
    {
        bool right = first.Scale.X >= 0;
        float lead = first.Place.X - second.Place.X;
        return right == second.Scale.X >= 0 && (right ? lead > 0 : lead < 0);
    }

    /// <summary>The knife has two damage values: one for a quiet kill and one for any other stab.</summary>
    private static int KnifeDamage(int index) =>
        LevelDataOf(Constants.KNIFE)?.behaviour.Split(',') is { } damage && index < damage.Length ? Invariant.Int(damage[index]) : 0;
}
