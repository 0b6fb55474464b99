/*
 * Starts from a layout name, the game manager's CurrentBaseName or else the scene's own levelname,
 * and works as a chain of nested routines: LoadLevel waits for LoadHero, then for LoadLayout,
 * which waits for LoadDrivers. The steps hand their results on through LevelManager, where they
 * store the hero, the wiring and the camera's extents. The hero is built inactive and wakes only
 * when the layout is wired and, on a resume, replayed. GiveUp is the way out when there is no
 * name, cast or layout. The player's own base takes a shorter path, LoadBaseBuilder, which builds
 * no layout.
 */
namespace Velbrand;

/// <summary>
/// Puts a mission together, each step waiting for the last: hero, layout, camera and interface, wiring, the progress of a resumed mission,
/// activation of the hero, guards. Then the loading overlay is informed, and opens.
/// </summary>
public sealed partial class MissionBaseLoader : Component
{
    private const string Layouts = "Prefabs/Lvl_Prefabs/New_Levels/", EndlessHero = "Prefabs/Lvl_Prefabs/QVHero";

    /// <summary>Recordings of the game have a hero of their own.</summary>
    private static readonly string Hero = "Prefabs/Lvl_Prefabs/Hero" + (GameConstants.VIDEO_RECORD ? "_Replay" : "");

    /// <summary>The layout to show when the scene was opened by itself.</summary>
    public string levelname = "";
    /// <summary>The layout.</summary>
    public Node? levelObject;

    private static GameManager Manager => GameManager.Instance;

    private static LevelManager Mission => LevelManager.Instance!;

    /// <summary>
    /// Null until LoadLayout has built the layout; LevelManager puts the guards it creates under
    /// this node.
    /// </summary>
    public Node? GetLevelTransfrom() => levelObject;

    /// <summary>"VB_Level3" is the level "L3".</summary>
    public static string GetCodeWithPrefabName(string? layout)
    {
        const string start = "VB_Level";
        // "VB_Level12" gives "L12"; "VB_Level20", null and names with another start give an empty
        // string.
        return layout?.StartsWith(start, StringComparison.Ordinal) is true && Invariant.Int(layout[start.Length..]) is var number and >= 1 and <= 19
            ? $"L{number}"
            : "";
    }

    /// <summary>A revive brings the hero back as he is now.</summary>
    public void saveCheckPointInfo()
    {
        Mission.TakeSnapshot();
        // The cap applies when the session holds more than full strength: 120 points with a full
        // strength of 100 are stored as 100.
        Mission.playerArmorAtLevel = Math.Min(Manager.gameSessionHandler.levelSession.playerArmor, LevelManager.FullArmour);
    }

    public override void FirstFrame()
    {
        if (levelname == "New_Level1")
            levelname = "VB_Level1";
        // The manager's name wins. Only when it has none does levelname count, and then
        // NameLevelByLayout has to tell the manager which level is running.
        if (Manager.CurrentBaseName.Length > 0)
            StartRoutine(LoadLevel(Manager.CurrentBaseName));
        else if (levelname.Length > 0)
        {
            StartRoutine(LoadLevel(levelname));
            StartRoutine(NameLevelByLayout());
        }
        else
            GiveUp("nobody said which level the mission has");
    }

    public override void Destroyed()
    {
        levelObject?.Destroy();
        levelname = "";
    }

    private IEnumerator<Wait> NameLevelByLayout()
    {
        yield return 0.6f;
        // The level data is asked first; the code made from the layout's name is the fallback.
        Manager.gameSessionHandler.currentLevel = Manager.owDataHolder.GetLevelWithPrefabName(levelname)?.objectCode ?? GetCodeWithPrefabName(levelname);
        // LoadHero has usually set this already, but it is skipped when EditorEnabled is true.
        Manager.CurrentBaseName = levelname;
    }

    private IEnumerator<Wait> LoadLevel(string layout)
    {
        yield return Wait.EndOfFrame;
        if (!Mission.EditorEnabled)
            yield return StartRoutine(LoadHero());
        yield return StartRoutine(LoadLayout(layout));
    }

    private IEnumerator<Wait> LoadHero()
    {
        // It would take two frames when the hero finds his first weapon.
        Weapons.Open();
        // DocumentOf needs the name now, while NameLevelByLayout writes it only after 0.6 seconds.
        // In chapter 8, for instance, an ordinary layout reads the document "Level8".
        if (Manager.CurrentBaseName.Length == 0)
            Manager.CurrentBaseName = levelname;
        string document = GameCharacterModal.DocumentOf(Manager.CurrentBaseName, Manager.currentChapterIndex);
        if (GameCharacterModal.Load(document) is not { } cast)
        {
            // Leaving this routine alone would let LoadLevel go on to the layout; GiveUp stops
            // that outer routine too.
            GiveUp($"the level \"{document}\" has no characters");
            yield break;
        }
        foreach (GameCharacter character in cast.characters)
        {
            if (character.objectType != CharacterType.kHero)
                continue;
            yield return Wait.Frame;
            if (World.Resources.Load<Template>(Manager.isInfiniteLevel ? EndlessHero : Hero) is { } template)
                PlaceHero(template, character);
        }
        // Comes after the loop because it moves playerController, which PlaceHero has just set.
        if (Manager.ReloadGameplayFromSavePoint)
            Mission.RestorePlayerPositionToCheckpoint();
    }

    private void PlaceHero(Template template, GameCharacter character)
    {
        // The hero is activated when the level is built.
        Node hero = template.Build(character.position with { Z = Depths.Hero }, character.rotation, Node.Find("Characters"), static hero => hero.Active = false);
        if (Manager.isInfiniteLevel)
            Mission.qvPlayerController = hero.Get<QVPlayerControl>();
        else if (hero.Get<PlayerControl>() is { } player)
        {
            Mission.playerController = player;
            // Noted before a resumed hero is moved to his checkpoint, so it remains the place that
            // the level gives him.
            Mission.heroStart = hero.Place;
            player.playerZvalue = Depths.Hero;
        }
    }

    /// <summary>
    /// Accepts only ASCII letters, digits and underscores, so a name with a slash or a dot cannot
    /// lead out of the Layouts folder.
    /// </summary>
    private IEnumerator<Wait> LoadLayout(string layout)
    {
        yield return Wait.EndOfFrame;
        // The name may come from downloaded data.
        if (!layout.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter == '_')
            || World.Resources.Load<Template>(Layouts + layout) is not { } template)
        {
            GiveUp($"there is no layout \"{layout}\"");
            yield break;
        }
        levelObject = template.Build(parent: Node);
        levelObject.Name = layout;
        levelObject.LocalPosition = Vector3.Zero;
        yield return StartRoutine(LoadDrivers(levelObject));
        Manager.sceneLoadingPanel?.OnSceneLoadDidFinishedMission(SceneNames.Mission);
    }

    private IEnumerator<Wait> LoadDrivers(Node layout)
    {
        yield return Wait.EndOfFrame;
        // The extents are set before InitCameraController runs. Without an "Extents" node they
        // become null, and LevelManager then no longer catches a hero who falls out.
        if (Mission.cameraController is { } camera)
            camera.extents = layout.Find("Extents")?.Get<BoxCollider>();
        if (layout.Find("ComponentsLoader")?.Get<ComponentsLoader>() is { } wiring)
            Mission.componentLoader = wiring;
        Mission.cameraController?.InitCameraController();
        Mission.mainDriver?.InitMainDriver();
        // The replay, the hero and the guards all wait until the wiring is done.
        yield return StartRoutine(Mission.componentLoader.AssignComponentsOnDelay());

        if (Manager.ReloadGameplayFromSavePoint)
        {
            // Every repeated hack would send the camera on its tour.
            Mission.unlockTriggersController.canMoveCam = false;
            yield return StartRoutine(new ResumeReplay(World, Mission, Manager.gameSessionHandler).Run());
            Mission.unlockTriggersController.canMoveCam = true;
        }
        if (Manager.isInfiniteLevel)
        {
            // Runs on Mission and is not awaited, so the overlay is informed without waiting for
            // the sub-levels. An endless run also skips LoadEnemies.
            Mission.StartRoutine(Mission.LoadSubLevelsPrefab());
            Mission.qvPlayerController?.Node.Active = true;
            yield break;
        }
        Mission.playerController?.Node.Active = true;
        yield return StartRoutine(Mission.enemyController.LoadEnemies());
    }

    /// <summary>The player's own base, which is already in the scene.</summary>
    public IEnumerator<Wait> LoadBaseBuilder()
    {
        yield return Wait.EndOfFrame;
        // Builds the hero and starts the wiring, which is not awaited here.
        Mission.LoadBaseBuilder();
        if (Mission.cameraController is { } camera)
            camera.extents = World.Find("MissionBase")?.Get<BoxCollider>();
        Mission.cameraController?.InitCameraController();
        Mission.mainDriver?.InitMainDriver();
    }

    /// <summary>Without this the loading overlay would stay closed forever.</summary>
    private void GiveUp(string fault)
    {
        Log.Write(fault);
        StopAllRoutines();
        Manager.sceneLoadingPanel?.OnSceneLoadDidFinishedMission(SceneNames.Mission);
        LocalizationManager texts = LocalizationManager.Instance;
        Manager.uiManager.AlertControllerInstance.ShowCommonAlert(texts.Translate("MISSION"), texts.Translate("This mission cannot be opened."),
            texts.Translate("OK"), texts.Translate("OK"));
        // The return to the menu comes after two seconds, whether or not the alert has been
        // answered.
        Later(2, Mission.ReturnToMainMenu);
    }
}
