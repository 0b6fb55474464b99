/*
 * Saves the props and the characters of the level in the scene as two JSON documents, and rebuilds
 * either from its document. Saving goes through GameAssetModal or GameCharacterModal, and
 * EditedLevel picks the file by level name and kind. Reloading first checks that there is a
 * document, then clears the parent node and fills it again through Place.
 */
namespace Velbrand;

/// <summary>For level authors: saves the contents of the level to files, and restores them. No button of the game leads here.</summary>
public sealed class LevelAssetsLoader : Component
{
    private const string Assets = "LevelAssets", Characters = "Characters";

    public string RequiredLevelName = "";

    private static Node? AssetsNode => EditedLevel.Layout?.Find(Assets);

    private static Node? CharactersNode => EditedLevel.Loader?.Node.Find(Characters);

    /// <summary>
    /// In the layout "Factory_unit(Clone)" a thing named "Crate (12)" is recorded as "Crate" with
    /// the path "Prefabs/WH1/Crate". Nothing is written when the level's name is empty or has
    /// anything but ASCII letters, digits and underscores.
    /// </summary>
    public void SaveAssets()
    {
        var level = new GameAssetModal();
        level.LoadAssetsData();
        EditedLevel.Write(Assets, level);
    }

    /// <summary>Without a file the level stays as it is.</summary>
    public void ReloadAssets()
    {
        if (EditedLevel.Read<GameAssetModal>(Assets) is null)
            return;
        RemoveAssets();
        CreateObjectsFromSession();
    }

    public void RemoveAssets() => Clear(AssetsNode);

    public void CreateObjectsFromSession()
    {
        if (AssetsNode is not { } parent || EditedLevel.Read<GameAssetModal>(Assets) is not { } level)
            return;
        foreach (GameSessionAsset asset in level.LevelAssets)
            Place(asset.path, asset.position, asset.rotation, asset.scale, parent);
    }

    public void SaveCharacterProperties()
    {
        var cast = new GameCharacterModal();
        cast.LoadCharactersData();
        EditedLevel.Write(Characters, cast);
    }

    /// <summary>
    /// All conditions are tested before the first removal, so a missing mission, parent or document
    /// leaves the cast as it is.
    /// </summary>
    public void ReloadCharacters()
    {
        if (LevelManager.Instance is not { } mission || CharactersNode is not { } parent || EditedLevel.Read<GameCharacterModal>(Characters) is not { } cast)
            return;
        RemoveGameCharacters();
        // The list would otherwise keep the guards just removed.
        mission.enemyController.enemiesList.Clear();
        foreach (GameCharacter character in cast.characters)
        {
            if (Place(character.path, character.position, character.rotation, character.scale, parent) is not { } node)
                continue;
            if (character.objectType == CharacterType.kHero)
                mission.playerController = node.Get<PlayerControl>();
            else if (node.Get<EnemyPatrol>() is { } guard)
                mission.enemyController.Take(guard, character);
        }
        // Waits for the end of the loop, since the hero may stand anywhere in the document.
        mission.cameraController?.Meet(mission.playerController);
    }

    public void RemoveGameCharacters() => Clear(CharactersNode);

    public void CreateNew(Node node, string path)
    {
    }

    public void CreateLevelPrefab()
    {
    }

    private static void Clear(Node? parent)
    {
        // Walks a copy, because destroying a child may change the collection.
        foreach (Node child in parent?.Children.ToArray() ?? [])
            child.Destroy();
    }

    /// <summary>Null when there is no such template.</summary>
    private Node? Place(string path, Vector3 position, Vector3 rotation, Vector3 scale, Node parent)
    {
        if (path.Length == 0 || World.Resources.Load<Template>(path) is not { } template)
            return null;
        Node node = template.Build(position, rotation, configure: node => node.Scale = scale);
        // With keepWorld the node stays where Build put it, so the position counts in the world
        // and not from the parent.
        node.Attach(parent, keepWorld: true);
        return node;
    }
}
