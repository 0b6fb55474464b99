using System.Reflection;

namespace Velbrand.Bots;

/// <summary>The state of everything in a level at one moment: what is shown, where, and the values of its parts.</summary>
public sealed class LevelState
{
    /// <summary>What a mission does not keep exactly, by parts of the names of things.</summary>
    private static readonly string[] differ =
    [
        // When the player comes back on another day, doors are shut but not locked again, lasers are on, medikits full, and broken
        // panes gone.
        "/DoorCollider", "/leaf", "/panel", "/left0", "/right1", "TwoPanelDoor0.isOpen", "TwoPanelDoor0.isPlayer", "Recieved", "doorInTransition", "/LaserDoor", "/t_", "/med", " pane",
        // The hero sees the room in which he lives again, and what is near him there.
        "/cover", ".isRevealed", "RoomRevealTrigger", "playerOnCol", "interactionUpdated", "/rim",
        // These move when they like: platforms, guns, cameras, hatches, gas, fires, whatever has fallen, and the helicopter that hunts him.
        "MovingPlatform", "InTriggerDPS1.timeElapsed", "/turns", "/rotatingCamera", "/hatch", "/gas_cloud", "/piece", "CMP_Chopper",
        // It stays after a retry.
        "helicopter: False -> True",
        // What was last done to them means nothing until the next time.
        "playerXValue", "isjoyStickDown", "isPushing", "TwoPanelDoor0.duration", "showingUnlockedWeapon", "/loss",
    ];

    private readonly Dictionary<string, string> values = [];
    private readonly HashSet<string> restless = [];

    public LevelState(Node level) => Note(level, level.Name);

    /// <summary>Includes what the hero has and has done, and who lives.</summary>
    public LevelState(LevelManager mission) : this(mission.missionBaseLoader!.levelObject!)
    {
        PlayerControl hero = mission.playerController!;
        MainDriver driver = mission.mainDriver!;
        // Those who were called go with a retry, and the boss comes again.
        EnemyPatrol[] guards = [.. mission.enemyController.enemiesList
            .Where(static guard => guard is { isEnemyDied: false, skipRevive: false, propertiesComponent.currentEnemyType: not EnemyType.kMeetVantrel })];
        Note("guards alive", string.Join(' ', guards.Select(static guard => guard.id).Order()));
        Note("of them without their keys", string.Join(' ', guards.Where(static guard => guard.rewardsCollected).Select(static guard => guard.id).Order()));
        foreach (EnemyPatrol guard in guards)
            Note(guard);
        NarrativeEnemyBehaviour[] figures = [.. mission.World.FindAll<NarrativeEnemyBehaviour>().Where(static figure => !figure.isDead)];
        // Somebody in the middle of his scene ends it, or plays it again.
        if (!Array.Exists(figures, static figure => figure.isDeathSequenceStarted))
            Note("in the story", string.Join(' ', figures.Select(static figure => $"{figure.id} {figure.CurrentType}").Order()));
        Note("killed", $"{mission.enemiesKilled}, quietly {mission.stealthKills}");
        Note("computers hacked", mission.computersHacked);
        Note("seen by cameras", mission.numOfCCTVDetects);
        Note("objectives", string.Join(' ', mission.objectiveController.levelObjectives?.Select(static objective => objective.completedCount) ?? []));
        Note("hint", mission.objectiveController.currentObjectiveIndex);
        Note("keys", $"{hero.keysCount}, {hero.retinakeysCount} for eyes, {hero.flashDrivesCount} drives, {hero.docKeysCount} documents");
        Note("weapons", string.Join(' ', GameManager.Instance.gameSessionHandler.selectedArmories.Select(static weapon => weapon.objectCode).Order()));
        Note("armour", hero.armorPoints);
        Note("boots", hero.HasJumpBoots);
        Note("can shoot", hero.shootLearned);
        Note("was noticed", hero.isPlayerDetectedAtleaseOnce);
        Note("alarm", driver.alarmsTriggered);
        Note("countdown", driver.isSelfDestructionMode);
        Note("helicopter", mission.World.FindAll<Chopper>().Count > 0);
        Note("intel", driver.collectedIntel);
        Note("glasses", $"{driver.arButton.Node.Active}, charges {driver.GetARAmmoCount()}");
    }

    /// <summary>Things that have just changed on their own are ignored from now on.</summary>
    public void Overlook(LevelState before, LevelState after) =>
        restless.UnionWith(after.values.Where(now => before.values.GetValueOrDefault(now.Key) != now.Value).Select(static now => now.Key));

    public string[] ChangesUntil(LevelState later) =>
        [.. values.Where(then => !restless.Contains(then.Key) && later.values.TryGetValue(then.Key, out string? now) && now != then.Value)
            .Select(then => $"{then.Key}: {then.Value} -> {later.values[then.Key]}")];

    /// <summary>Changes that no rule of the game explains: the player came back to where he was in this state.</summary>
    public string[] LossesUntil(LevelState later) => [.. ChangesUntil(later).Where(static change => !Array.Exists(differ, change.Contains))];

    private void Note(string what, object value) => values[what] = $"{value}";

    /// <summary>Guards are somewhere on their way, but it is the same way.</summary>
    private void Note(EnemyPatrol guard)
    {
        (string name, EnemyProperties own) = ($"guard {guard.id}", guard.propertiesComponent);
        Note($"{name} walks", $"from {guard.leftPatrolEndPosition.X:0} to {guard.rightPatrolEndPosition.X:0}, stands: {guard.idleByDefault}");
        // Not how wide it is: whoever lives again while a door is open measures through it, and still walks and sees as before.
        Note($"{name} knows", $"{guard.roomSizeCollider?.Node.Name}");
        Note($"{name} sees", $"{own.primaryScopeRange:0}, {own.secondaryScopeRange:0}, {own.tertiaryScope:0}");
        Note($"{name} carries", $"key: {own.hasKeyCard}, drive: {own.hasFlashDrive}, eye: {own.hasRetinaKey}, ammunition: {own.ammoReward}");
        Note($"{name} can be hit", $"{guard.boxCollider.On}, {guard.boxCollider.Size}, {guard.Node.Layer}");
    }

    /// <summary>Animations come and go. Children of hidden objects do not matter.</summary>
    private void Note(Node node, string path)
    {
        values[path] = node.Active ? $"shown at {Round(node.Position)} turned {Round(node.Rotation / 10)}" : "hidden";
        if (!node.Active)
            return;
        // Which beam is dark is a matter of chance.
        if (node.Get<OnOffLaseTrap>() is not null)
            return;
        foreach ((int i, Component part) in node.GetAll<Component>().Where(static part => part is not Animator).Index())
        {
            string name = $"{path} {part.GetType().Name}{i}";
            values[name] = part.On ? "on" : "off";
            foreach (FieldInfo field in part.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
            {
                if (field.FieldType.IsPrimitive || field.FieldType.IsEnum)
                    values[$"{name}.{field.Name}"] = field.GetValue(part) is float number ? $"{number:F1}" : $"{field.GetValue(part)}";
            }
            if (part is Collider collider)
                values[name + ".Trigger"] = $"{collider.Trigger}";
        }
        Node[] children = [.. node.Children.Where(static child => !IsPassing(child))];
        values[path + " children"] = string.Join(' ', children.Select(static child => child.Name));
        foreach ((int i, Node child) in children.Index())
            Note(child, $"{path}/{child.Name}{i}");
    }

    /// <summary>Icons, effects, mines that the hero has thrown, and letters, which stay his.</summary>
    private static bool IsPassing(Node child) => child.Name is "newTriggerIcon" or "Icon" || child.Name.EndsWith("(Clone)", StringComparison.Ordinal)
        || child.Get<CufflinkMine>() is not null || child.Get<CollectibleObject>() is not null;

    private static string Round(Vector3 place) => $"{(int)place.X} {(int)place.Y} {(int)place.Z}";
}
