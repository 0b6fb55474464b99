namespace Velbrand;

/// <summary>Ammunition that a guard has dropped.</summary>
public sealed class AmmoPickup : Component, IRemembered
{
    public CollectibleSafeAmmoReward ammoReward = new();

    public void Init(CollectibleSafeAmmoReward ammoPickupData)
    {
        ammoReward = ammoPickupData;
        LevelManager.Instance?.NoteForRevive(this);
    }

    /// <summary>The guard is alive again, and has the ammunition himself.</summary>
    void IRemembered.Undo() => Node.Destroy();

    public override void TouchBegan(in Contact contact)
    {
        if (!contact.IsHero())
            return;
        // Fists and the like have no ammunition.
        if (GameManager.Instance.owDataHolder.GetArmoryLevelData(ammoReward.objectCode) is { ammoUseLimit: >= 1 })
            LevelManager.Instance?.playerController?.AddAmmo(ammoReward.count, ammoReward.objectCode);
        Node.Destroy();
    }
}
