/*
 * Turns the rows of a level table into the character records of a mission. Character fills what
 * all of them share, Enemy adds number, type and path for guards and story characters, and the
 * method for each kind sets the rest. Guards and story characters pass through LevelTable.Each,
 * which names the level, list and row when one cannot be used.
 */
using System.Text.Json;

namespace Velbrand;

/// <summary>The hero, guards and story characters of a level table, in the order in which a mission creates them.</summary>
public static class LevelCast
{
    /// <summary>
    /// Each is lazy, but the spreads run it to the end here, so a bad row throws from this call. A
    /// missing list adds nobody.
    /// </summary>
    public static GameCharacterModal Of(LevelTable level) => new()
    {
        characters =
        [
            .. level.Start is { } start ? [Hero(start)] : Array.Empty<GameCharacter>(),
            .. level.Each("guards", Guard),
            .. level.Each("story", StoryCharacter),
        ],
    };

    private static GameCharacter Hero(LevelThing start)
    {
        GameCharacter hero = Character(start, CharacterType.kHero, Depths.Hero);
        hero.path = GameCharacterModal.GetPathForCharacterType(CharacterType.kHero, EnemyType.kNone);
        return hero;
    }

    private static GameCharacter Guard(LevelThing row)
    {
        GameCharacter guard = Enemy(row, Depths.Guards);
        guard.enemyLevel = (int)row.Number("level");
        guard.enemyHardLevel = (int)row.Number("hard");
        guard.patrolDisabled = row.Flag("stand");
        guard.updateDisabled = row.Flag("calm");
        // A missing "says" reads as -1 and leaves the guard silent, while 0 is a valid dialogue
        // and sets the three flags as well.
        if (row.Number("says", -1) is var says and >= 0)
        {
            guard.dialogueIndex = (int)says;
            guard.triggersInProximity = guard.ping = guard.disableHUD = true;
        }
        foreach (JsonProperty drop in DropsOf(row))
            Give(guard, drop);
        return guard;
    }

    /// <summary>
    /// Unlike a guard, it may set its own depth with "z", never patrols, and stores -1 as its
    /// dialogue when "says" is missing.
    /// </summary>
    private static GameCharacter StoryCharacter(LevelThing row)
    {
        GameCharacter character = Enemy(row, row.Number("z", Depths.Guards));
        character.actionType = (ActionType)(int)row.Number("actionType");
        character.patrolDisabled = true;
        character.dialogueIndex = (int)row.Number("says", -1);
        return character;
    }

    /// <summary>
    /// A missing field comes back as Undefined, on which EnumerateObject would throw, so it counts
    /// as no drops. Any other value that is not an object still throws.
    /// </summary>
    internal static IEnumerable<JsonProperty> DropsOf(LevelThing row) =>
        row.Find("drops") is { ValueKind: not JsonValueKind.Undefined } drops ? drops.EnumerateObject() : Enumerable.Empty<JsonProperty>();

    /// <summary>
    /// Keep the three words in step with the cases in Give, which takes every other name for a
    /// weapon code.
    /// </summary>
    internal static bool CanDrop(string what) => what is "key" or "retina" or "drive" || Weapons.Of(what) is not null;

    /// <summary>A key for a door or computer, or rounds for the weapon of that code.</summary>
    private static void Give(GameCharacter guard, JsonProperty drop)
    {
        switch (drop.Name)
        {
            case "key":
                guard.hasKeyCard = true;
                break;
            case "retina":
                guard.hasRetinaKey = true;
                break;
            case "drive":
                guard.hasFlashDrive = true;
                break;
            // Only here is the value read, and it must be a whole number. There is one ammoReward,
            // so a second weapon in the row replaces the first.
            default:
                guard.ammoReward = new AmmoReward { objectCode = drop.Name, count = drop.Value.GetInt32() };
                break;
        }
    }

    private static GameCharacter Enemy(LevelThing row, float depth)
    {
        GameCharacter enemy = Character(row, CharacterType.kEnemy, depth);
        // An id of 7 passes, but "7" in quotes is text and is refused.
        enemy.number = row.Id.ValueKind == JsonValueKind.Number ? row.Id.GetInt32() : throw new FormatException("its id must be a number");
        enemy.enemyType = GameCharacterModal.GetEnemyTypeForTemplate(row.Text("template"));
        enemy.path = GameCharacterModal.GetEnemyPathForEnemyType(enemy.enemyType);
        return enemy;
    }

    /// <summary>
    /// Only the exact word "right" gives an x scale of 1; "left", "Right" or no facing at all give
    /// -1.
    /// </summary>
    private static GameCharacter Character(LevelThing row, CharacterType type, float depth) => new()
    {
        objectType = type,
        activeStatus = true,
        position = new Vector3(row.X, row.Y, depth),
        scale = new Vector3(row.Facing == "right" ? 1 : -1, 1, 1),
    };
}
