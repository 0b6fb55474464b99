namespace Velbrand;

// What the guard carried goes to the hero.
public sealed partial class EnemyAttackBehaviour
{
    private const string FlyOut = "Prefabs/Effects/CollectionAnimations", Pickup = "InGame/Prefabs/AmmoPickup";

    /// <summary>Things appear on the guard's other side: before the hero they would hide his face.</summary>
    private const float BesideGuard = 4;

    /// <summary>Until a guard who was killed quietly lies on the floor.</summary>
    private const float CloseUpTime = 2;

    private bool CarriesSomething => propertiesComponent.hasKeyCard || propertiesComponent.hasFlashDrive || propertiesComponent.hasRetinaKey;

    public void CollectRewards()
    {
        if (enemyPatrol.rewardsCollected)
            return;
        enemyPatrol.rewardsCollected = true;
        if (propertiesComponent.hasKeyCard)
            addKeyRewards();
        if (propertiesComponent.hasFlashDrive)
            addFlashKeyRewards();
        if (propertiesComponent.hasRetinaKey)
            addRetinaKeyRewards();
        enemyPatrol.infiltrateDialogueComplete();
    }

    public void addKeyRewards()
    {
        Mission?.playerController?.AddKeys(1);
        ShowReward("Key");
    }

    public void addFlashKeyRewards()
    {
        Mission?.playerController?.AddFlashDrives(1);
        ShowReward("Pendrive");
    }

    public void addRetinaKeyRewards()
    {
        Mission?.playerController?.AddRetinaKeys(1);
        ShowReward("Retina");
    }

    public void SpawnAmmoPickup()
    {
        // In a close-up the box would stand before the two until the hero touches it.
        if (Mission?.playerController is { IsInCloseUp: true })
            Later(CloseUpTime, DropAmmo);
        else
            DropAmmo();
    }

    private void DropAmmo()
    {
        if (propertiesComponent.ammoReward is { count: not 0, objectCode.Length: > 1 } reward)
            World.Resources.Load<Template>(Pickup)?.Build(Node.Position).Get<AmmoPickup>()
                ?.Init(new() { count = reward.count, objectCode = reward.objectCode });
    }

    /// <summary>Created when it is needed, so a checkpoint has nothing to reset.</summary>
    public void ResetCollectionAnimation()
    {
    }

    /// <summary>
    /// The hero sees what he got once the guard lies and nobody speaks over him, but has it before: he may reach a checkpoint meanwhile. After a
    /// retry he may have to get it again.
    /// </summary>
    private void ShowReward(string name, float delay = 1) => Later(delay, () =>
    {
        if (DialogueController.instance is { NeedsScreen: true })
            ShowReward(name, 0.1f);
        else if (enemyPatrol.rewardsCollected)
            AnimateRewards(name);
    });

    private void AnimateRewards(string name)
    {
        if (!CarriesSomething || Mission is not { mainDriver: { } driver, playerController: { } hero })
            return;
        float x = Node.Place.X;
        Vector3 place = new(hero.Node.Place.X > x ? x - BesideGuard : x + BesideGuard, hero.bounds.Max.Y, 0);
        Node? panel = World.Resources.Load<Template>(FlyOut)?.Build(parent: driver.canvas.Node);
        panel?.Get<CollectionAnimations>()?.UpdateAnimationObjects([name], [1],
            (driver.arCamera ?? driver.mainCamera)?.ToViewport(place) ?? new Vector3(0.5f), true);
    }
}
