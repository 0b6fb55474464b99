/*
 * Builds a characters document from the scene, where Load reads a delivered one.
 * LoadCharactersData finds the node that holds the characters and turns each child into a
 * GameCharacter; Describe settles what kind of character a node is, and its overload copies a
 * guard's settings. LevelAssetsLoader writes the result to a file and later builds the characters
 * again from their paths.
 */
namespace Velbrand;

// Records the characters in the scene.
public sealed partial class GameCharacterModal
{
    /// <param name="levelName">Empty: the level being played.</param>
    public void LoadCharactersData(string levelName = "")
    {
        selectedLevelName = levelName.Length > 0 ? levelName : EditedLevel.Name;
        Node? loader = EditedLevel.Loader?.Node;
        // A layout may contain its characters; otherwise they are beside it.
        Node? found = loader?.Find($"{selectedLevelName}/Characters") ?? loader?.Find("Characters");
        // Children keep their order, which gives the guards their numbers. Without a loader or a
        // Characters node the list is empty, not null.
        characters = [.. found?.Children.Select(Describe) ?? []];
    }

    public static string GetProperAssetName(string name) => EditedLevel.WithoutNumber(name);

    private static GameCharacter Describe(Node node)
    {
        var character = new GameCharacter
        {
            position = node.Position, rotation = node.LocalRotation, scale = node.Scale, name = node.Name, activeStatus = node.Active,
        };
        // The first component that matches decides: a node with both EnemyPatrol and
        // NarrativeEnemyBehaviour is recorded as a guard. With none of the three, objectType keeps
        // its default.
        if (node.Get<EnemyPatrol>() is { } guard)
            Describe(character, guard);
        else if (node.Get<PlayerControl>() is not null)
            character.objectType = CharacterType.kHero;
        else if (node.Get<NarrativeEnemyBehaviour>() is { } figure)
            (character.objectType, character.enemyType, character.actionType, character.dialogueIndex) =
                (CharacterType.kEnemy, figure.currentEnemyType, figure.CurrentType, figure.dialogueIndex);
        // Comes last because the path depends on the types found above: kEnemy with kDogs gives
        // "Prefabs/Lvl_Prefabs/Enemies/dogs".
        character.path = GetPathForCharacterType(character.objectType, character.enemyType);
        return character;
    }

    private static void Describe(GameCharacter character, EnemyPatrol guard)
    {
        EnemyProperties properties = guard.propertiesComponent;
        (character.objectType, character.enemyType) = (CharacterType.kEnemy, properties.currentEnemyType);
        (character.patrolDisabled, character.updateDisabled, character.dialogueIndex) = (guard.idleByDefault, guard.updateDisabled, guard.dialogueIndex);
        // With a negative index these six settings keep the defaults of GameCharacter.
        if (guard.dialogueIndex >= 0)
        {
            (character.triggersInProximity, character.ping, character.delayTime) = (guard.triggersInProximity, guard.ping, guard.delayTime);
            (character.disableHUD, character.hudAppearDelay, character.darkenScreen) = (guard.disableHUD, guard.hudAppearDelay, guard.darkenScreen);
        }
        // A character in the scene knows only his level for the difficulty being played.
        if (GameManager.Instance.hardLevelSelected)
            character.enemyHardLevel = properties.enemyLevel;
        else
            character.enemyLevel = properties.enemyLevel;
        (character.hasKeyCard, character.hasFlashDrive, character.hasRetinaKey) = (properties.hasKeyCard, properties.hasFlashDrive, properties.hasRetinaKey);
        character.ammoReward = properties.ammoReward;
    }
}
