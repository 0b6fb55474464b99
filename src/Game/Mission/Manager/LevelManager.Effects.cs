namespace Velbrand;

// Marks and effects that many parts of a mission show.
public sealed partial class LevelManager
{
    // The ends of a health bar, and the height of its dividers
    private const float BarStart = -1.23f, BarEnd = 1.2f, BarHeight = 0.075f;

    /// <summary>Shown beside a hacked device.</summary>
    public Node? ComputerHackEffect;
    public Node? MachineGunEffect;
    /// <summary>The mark that divides a health bar in the world.</summary>
    public Node? healthBarPartitioner_prefab;
    /// <summary>Where the lesson wants the hero to jump.</summary>
    public Node? TutorialAura;

    /// <summary>Divides a health bar: one mark after each full part.</summary>
    public void PartitionHealthBar(float totalHP, Node parent, int layerOrder)
    {
        const float part = GameConstants.HEALTH_SPLIT_THRESHOLD;
        if (healthBarPartitioner_prefab is not { } template)
            return;
        for (float health = part; health < totalHP; health += part)
        {
            Node mark = template.Copy(parent);
            mark.LocalPosition = new Vector3(BarStart + (BarEnd - BarStart) * health / totalHP, BarHeight, 0);
            mark.Active = true;
            if (mark.Get<PictureRenderer>() is { } picture)
                picture.Order = layerOrder;
        }
    }

    public void CreateAuraEffectForJumpTutorial(Vector3 position, Vector2 offset, Vector2 size) =>
        TutorialAura = CreateTutorialEffect(position, offset, size, Node.Name);

    public Node? CreateTutorialEffect(Vector3 position, Vector2 offset, Vector2 size, string name)
    {
        Node? aura = World.Resources.Load<Template>("Prefabs/Effects/FX_LevelEnd")?.Build(position);
        if (aura is null)
            return null;
        BoxCollider zone = aura.Add<BoxCollider>();
        (zone.Trigger, zone.Offset, zone.Size) = (true, offset, size);
        aura.Name = name;
        return aura;
    }

    public void RemoveTutorialAura()
    {
        TutorialAura?.Destroy();
        TutorialAura = null;
    }

    public void DisableComputerHackEffectWithDelay() => Later(1.5f, DisableComputerHackEffect);

    public void DisableComputerHackEffect()
    {
        timeManager.RemoveTimer(DisableComputerHackEffect);
        ComputerHackEffect?.Active = false;
    }

    /// <summary>Has no effect: devices show their own.</summary>
    public void ShowComputerHackEffect(Vector3 position)
    {
    }

    public void ShowMachineGunEffect(Vector3 position)
    {
        if (MachineGunEffect is not { } effect)
            return;
        effect.Position = position;
        effect.Active = true;
    }

    public void DisableMachineGunEffect() => MachineGunEffect?.Active = false;
}
