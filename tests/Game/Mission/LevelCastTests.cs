/*
 * Checks how the rows of a level table become the people of a mission. The first test passes a
 * small table to LevelCast.Of and compares the characters field by field; the other two load the
 * casts of the campaign by name and check them against the master data and for repeated numbers.
 * Names and weapons both come from the master data that the constructor puts into the manager of
 * the stage.
 */
namespace Velbrand.Tests;

public sealed class LevelCastTests : IDisposable
{
    private readonly PlayerStage stage = new();

    public LevelCastTests()
    {
        GameContent.AddTo(stage.World, new ContentFolder(ContentSource.Root));
        // The content is added first, because the master data is loaded from resources.
        stage.Manager.owDataHolder = OWDataHolder.LoadDataFromResources()!;
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_guard_of_the_table_is_the_guard_of_the_mission()
    {
        var level = LevelTable.Parse("test", """
            {"start": {"x": 30, "y": 10, "facing": "left"},
             "guards": [{"id": 1, "x": 206, "y": 100, "facing": "left", "stand": true, "says": 4, "template": "HadrikEnemy2", "level": 2, "hard": 3,
                         "drops": {"key": 1, "o88": 3}}],
             "story": [{"id": 2, "x": 246, "y": 70, "facing": "right", "actionType": 3, "z": 9, "template": "Lirra"},
                       {"id": 3, "x": 372, "y": 10, "facing": "right", "actionType": 2, "template": "Fenwy", "says": 4}]}
            """);

        GameCharacter[] characters = LevelCast.Of(level).characters;

        // The start becomes the hero and comes first, then the guards, then the story. People of
        // the story count as enemies too, so code that looks for guards by this type also finds
        // them.
        Assert.Equal([CharacterType.kHero, CharacterType.kEnemy, CharacterType.kEnemy, CharacterType.kEnemy], characters.Select(character => character.objectType));
        GameCharacter guard = characters[1];
        // Type and path both follow from the template, but the type need not resemble its name:
        // HadrikEnemy2 is a kTamsk.
        Assert.Equal((EnemyType.kTamsk, "Prefabs/Lvl_Prefabs/Enemies/HadrikEnemy2"), (guard.enemyType, guard.path));
        // A row without z gets a depth of 11.5, and facing left becomes a scale of -1.
        Assert.Equal((new Vector3(206, 100, 11.5f), -1f, 2, 3), (guard.position, guard.scale.X, guard.enemyLevel, guard.enemyHardLevel));
        Assert.Equal((true, false, 4, true), (guard.patrolDisabled, guard.updateDisabled, guard.dialogueIndex, guard.triggersInProximity));
        // A key among the drops sets a flag, while the code of a weapon becomes the ammo reward
        // with its count. The retina was not listed, so its flag stays false.
        Assert.Equal((true, false, "o88", 3), (guard.hasKeyCard, guard.hasRetinaKey, guard.ammoReward?.objectCode, guard.ammoReward?.count));
        // The z of the row replaces the usual depth, and -1 stands for a row that says nothing.
        Assert.Equal((ActionType.SpawnDog, 9f, -1), (characters[2].actionType, characters[2].position.Z, characters[2].dialogueIndex));
        Assert.Equal((EnemyType.kFenwy, 4), (characters[3].enemyType, characters[3].dialogueIndex));
    }

    [Fact]
    public void Every_level_of_the_campaign_has_its_hero_and_guards_that_the_master_data_knows()
    {
        OWDataHolder master = stage.Manager.owDataHolder;
        // The names come from the first episode, and Level7_2 is appended by hand. A layout
        // outside that list is not checked unless it is appended in the same way.
        foreach (string name in master.episodes[0].AllLevels.Select(level => level.prefabName).Append("Level7_2"))
        {
            GameCharacter[] cast = GameCharacterModal.Load(name)!.characters;
            Assert.Single(cast, character => character.objectType == CharacterType.kHero);
            foreach (GameCharacter guard in cast.Where(character => character.objectType == CharacterType.kEnemy))
            {
                Assert.NotEqual(EnemyType.kNone, guard.enemyType);
                // A guard may carry no reward at all, but a code that he does carry has to be in
                // the armory.
                Assert.True(guard.ammoReward is null || master.GetArmory(guard.ammoReward.objectCode) is not null, $"{name}: {guard.ammoReward?.objectCode}");
            }
        }
    }

    [Fact]
    public void No_two_people_of_a_level_have_the_same_number()
    {
        // The numbers are compared within one level only, and the hero's counts as well; two
        // levels may use the same ones.
        foreach (string name in stage.Manager.owDataHolder.episodes[0].AllLevels.Select(level => level.prefabName).Append("Level7_2"))
            Assert.Distinct(GameCharacterModal.Load(name)!.characters.Select(character => character.number));
    }
}
