/*
 * Checks that LevelAssetsLoader can save a level's characters and loose assets and restore them,
 * and that LevelAssetRemover clears away a part of the level some time after the hero touched its
 * zone. The tests share one pattern: play or build a level on the MissionStage, let game time pass
 * with Wait, then read the nodes. xUnit creates the class anew for each case, so no stage is
 * carried over. A save has to come before the reload that is checked, since the reload works from
 * what was written.
 */
namespace Velbrand.Tests;

/// <summary>What level authors save of a level, and how it is restored.</summary>
public sealed class LevelEditingTests : IDisposable
{
    private readonly MissionStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void The_characters_of_a_level_come_back_as_they_were()
    {
        stage.Play("Level1", 1);
        stage.Wait(1);
        List<EnemyPatrol> guards = stage.Mission.enemyController.enemiesList;
        Assert.NotEmpty(guards);
        guards[0].propertiesComponent.hasKeyCard = true;
        guards[0].propertiesComponent.enemyLevel = 3;
        guards[0].idleByDefault = true;
        (Vector3 place, List<EnemyType> kinds) = (guards[0].Node.Position, guards.ConvertAll(static guard => guard.propertiesComponent.currentEnemyType));
        PlayerControl hero = stage.Mission.playerController!;

        LevelAssetsLoader loader = stage.Manager.AddComponent<LevelAssetsLoader>();
        loader.SaveCharacterProperties();
        loader.ReloadCharacters();
        // The list was fetched before the reload and is not fetched again, so this looks at what
        // that same list holds now.
        Assert.Equal(kinds, guards.ConvertAll(static guard => guard.propertiesComponent.currentEnemyType));
        Assert.Equal((place, true, 3, true), (guards[0].Node.Position, guards[0].propertiesComponent.hasKeyCard, guards[0].propertiesComponent.enemyLevel,
            guards[0].idleByDefault));
        Assert.NotSame(hero, stage.Mission.playerController);
        stage.Wait(0.5f);
        Assert.Equal((true, true), (hero.Gone, stage.Mission.playerController!.IsRunning));
    }

    [Theory]
    [InlineData("WareHouseLevel(Clone)", "Prefabs/WH1/Crate")]
    [InlineData("VB_Base2(Clone)", "Prefabs/RZ1/Crate")]
    [InlineData("Level5(Clone)", "")]
    public void Things_are_noted_without_the_numbers_of_copies_and_with_their_template(string layoutName, string path)
    {
        GameManager.Instance.CurrentBaseName = layoutName.Replace("(Clone)", "");
        var assets = new Node("LevelAssets", new Node(layoutName));
        var crate = new Node("Crate (12)", assets) { LocalPosition = new(1, 2, 3) };
        LevelAssetsLoader loader = stage.Manager.AddComponent<LevelAssetsLoader>();
        // Nothing was saved, so nothing is removed.
        loader.ReloadAssets();
        Assert.False(crate.Gone);

        loader.SaveAssets();
        GameAssetModal saved = JsonFields.Read<GameAssetModal>(
            GameFiles.Persistent.ReadText($"LocalDB/Levels/{GameManager.Instance.CurrentBaseName}_LevelAssets.json"));
        GameSessionAsset asset = Assert.Single(saved.LevelAssets);
        Assert.Equal((layoutName, "Crate", path, new Vector3(1, 2, 3)), (saved.selectedLevelName, asset.objectName, asset.path, asset.position));

        // Templates are asked for in lower case. Only the WH1 crate exists; any other name gets
        // null.
        stage.World.Resources.Read(static name => name == "prefabs/wh1/crate" ? Template.Parse(name, """{ "name": "Crate" }""") : null);
        loader.ReloadAssets();
        stage.Wait(0.1f);
        Assert.True(crate.Gone);
        // The old crate goes in all three cases, but a new one appears only for the WH1 path, at
        // the saved place.
        Assert.Equal(path.StartsWith("Prefabs/WH1") ? [new Vector3(1, 2, 3)] : [], assets.Children.Select(static child => child.Position));
    }

    [Fact]
    public void What_lies_behind_the_hero_goes_even_if_he_has_left_the_place()
    {
        stage.Play("Level1", 1);
        var behind = new Node("behind");
        var zone = new Node("zone") { Place = stage.Hero.Place };
        zone.Add<LevelAssetRemover>().PreviousLevel = behind;
        BoxCollider box = zone.Add<BoxCollider>();
        (box.Trigger, box.Size) = (true, new(4, 20));
        stage.Wait(1);
        stage.Walk(stage.Hero.Place + new Vector2(30, 0));
        // Starts from where the first walk ended, so 30 out and 30 back bring him to about where
        // he began.
        stage.Walk(stage.Hero.Place - new Vector2(30, 0));
        // Counted from the end of the walks, the node is still there at 4.4 s and gone at 5.2 s;
        // the zone outlives it and is gone by 7.2 s.
        stage.Wait(4.4f);
        Assert.False(behind.Gone);
        stage.Wait(0.8f);
        Assert.True(behind.Gone);
        Assert.False(zone.Gone);
        stage.Wait(2);
        Assert.True(zone.Gone);
    }
}
