/*
 * Plays the first level along the routes "quiet", "loud" and "complete", which Walkthrough follows
 * for the hero. Open starts a game with a fixed seed, so that chance is the same in each run. Some
 * tests play a whole route; others use Skip to begin at a later step and look at a single lesson
 * or fight. Listener keeps what has been said, in order. The games are disposed at the end of
 * their test method, before Dispose deletes the folder they use.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>Chapter 1, played by touches as its table says, in the game as it runs.</summary>
[Trait("Speed", "Slow")]
public sealed class Level1Tests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

    [Fact]
    public void Without_guards_he_gets_from_the_cell_to_the_terrace() => Play("quiet", isAlone: true);

    [Theory]
    [InlineData(false, 1)]
    [InlineData(false, 2)]
    [InlineData(true, 3)]
    public void By_the_quiet_way_he_takes_guards_from_behind_and_gets_out(bool hard, int seed) => Play("quiet", hard: hard, seed: seed);

    [Fact]
    public void He_fights_his_way_out_and_hears_every_lesson_in_its_order()
    {
        using PlayedGame game = Open(hard: false, seed: 1);
        // Has to listen before the walk begins, or the first lessons would be missed.
        using var listener = new Listener(game);
        LevelTable level = Table(game);
        new Walkthrough(game, level, "loud").Play();
        Assert.Empty(game.Faults);

        // Others come between them when a fight takes another course.
        int[] lessons = [.. level.Others["walks"].GetProperty("loud").GetProperty("expect").EnumerateArray().Select(static entry => entry.GetInt32())];
        // Lessons that the table does not name are dropped first. If it names 3, 5, 8, then
        // hearing 3, 4, 5, 8 passes, but 3, 5, 5, 8 or 5, 3, 8 fails.
        Assert.Equal(lessons, listener.Heard.Where(lessons.Contains));
    }

    /// <param name="hasRounds">The hero has opened the safe with rounds for the pistol on his way.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_leapt_over_the_pistol_on_the_table_is_given_one_in_his_first_fight(bool hasRounds)
    {
        using PlayedGame game = Open(hard: false, seed: 1);
        var way = new Walkthrough(game, Table(game), "loud");
        way.Skip("28", new(150, 100));
        // He has not walked the way up to this step, so he is given the boots by hand.
        game.Hero.HasJumpBoots = true;
        if (hasRounds)
        {
            CollectibleSafe safe = game.World.FindAll<CollectibleSafe>().First(static safe => safe.Node.Name == "safe3");
            // Set before the callback, so that the safe opens as if he stood in front of it.
            safe.playerXValue = game.Hero.Node.Place.X;
            safe.HandleCallback();
        }
        // Checked on each frame, so a lesson that waits forever ends the test at 150 instead of
        // holding it up.
        game.Framed += () => Assert.True(game.Now < 150, "the lesson waits for a pistol that he does not have");
        // The walk stops when the first guard is dead; the rest of the route does not matter here.
        way.Play(() => game.Mission.enemyController.enemiesList.Exists(static guard => guard is { id: 1, isEnemyDied: true }));
        Assert.True(game.Hero.IsWeaponSelected(Constants.GUN));
    }

    /// <summary>He has stabbed the first guard from behind, so no fight gave him one.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_is_told_to_use_the_pistol_can_do_so(bool hasEmptyOne)
    {
        using PlayedGame game = Open(hard: false, seed: 1);
        var way = new Walkthrough(game, Table(game), "loud");
        // With an empty pistol he begins at another place and is moved afterwards to almost the
        // same spot as in the other case.
        way.Skip("34", hasEmptyOne ? new(276, 70) : new(259, 100));
        if (hasEmptyOne)
        {
            new SkilledPlayer(game).Listen();
            // This has to leave the pistol without rounds, as the case asks for, before he comes
            // to the guard.
            game.Hero.UpdateAmmoCount(99, Constants.GUN);
            game.Hero.rigidBody.MoveTo(new(259, 100.2f));
        }
        game.Hero.HasJumpBoots = true;
        game.Framed += () => Assert.True(game.Now < 150, "the lesson waits for a shot that he cannot fire");
        way.Play(() => game.Mission.enemyController.enemiesList.Exists(static guard => guard is { id: 4, isEnemyDied: true }));
    }

    [Fact]
    public void In_the_last_fight_whoever_only_moves_about_is_told_to_leap_on_and_sees_his_weapons()
    {
        using PlayedGame game = Open(hard: false, seed: 1);
        using var listener = new Listener(game);
        new Walkthrough(game, Table(game), "loud").Skip("38", new(350, 100));
        game.Hero.HasJumpBoots = game.Hero.shootLearned = true;
        // Both dashes belong to the practice, so nothing is tried before he has been found and
        // told of it.
        game.Until(() => listener.Heard.Contains(Lessons.Practice), 30, "is found");
        var player = new SkilledPlayer(game);
        for (int times = 1; times <= 2; times++)
        {
            game.Until(() => game.Hero.isPlayersTurn, 10, "has the turn");
            // Away from the guard, and back.
            player.Dash(times == 1 ? -12 : 12);
            // The count must reach 1 after the first dash and 2 after the second, so each dash has
            // to bring the advice anew.
            game.Until(() => listener.Heard.Count(static said => said == Lessons.LeapAgain) == times, 5, "is told to go on");
            game.Until(() => game.Mission.mainDriver!.weaponSelectionScript!.slide.IsShown, 10, "sees his weapons");
        }
    }

    /// <summary>The action button is hidden, but not the icon over the guard.</summary>
    [Fact]
    public void In_the_last_fight_a_key_strikes_as_soon_as_the_leap_is_explained()
    {
        using PlayedGame game = Open(hard: false, seed: 1);
        using var listener = new Listener(game);
        new Walkthrough(game, Table(game), "loud").Skip("38", new(350, 100));
        game.Hero.HasJumpBoots = game.Hero.shootLearned = true;
        game.Until(() => listener.Heard.Contains(Lessons.Practice), 30, "is found");
        EnemyPatrol guard = game.Mission.enemyController.enemiesList.Find(static guard => guard.IsHolding)!;
        // Eight units to the side of the guard with the smaller X.
        game.Hero.rigidBody.MoveTo(guard.Node.Place - new Vector2(8, 0));
        game.Wait(1);
        Use();
        // The first stroke of the key comes while somebody is still speaking. The second, after
        // movement is allowed, has to bring the guard down.
        Assert.True(DialogueController.instance!.displaying);
        game.Until(() => game.Mission.inputController.MovementEnabled, 20, "may leap");
        Use();
        Assert.True(guard.enemyFallDown);

        // Press and release follow each other without a frame between them; the wait then lets the
        // effect show.
        void Use()
        {
            game.World.Keys.Press(Key.Space);
            game.World.Keys.Release(Key.Space);
            game.Wait(1);
        }
    }

    [Fact]
    public void The_complete_route_earns_three_stars()
    {
        using PlayedGame game = Open(hard: false, seed: 4);
        new Walkthrough(game, Table(game), "complete").Play();
        Assert.Empty(game.Faults);
        // The stars are read after the whole route has been played, since they depend on what he
        // did on the way.
        Assert.Equal(3, game.Mission.objectiveController.levelStars);
    }

    [Fact]
    public void On_hard_he_fights_his_way_out()
    {
        using PlayedGame game = Open(hard: true, seed: 2);
        new Walkthrough(game, Table(game), "loud").Play();
        Assert.Empty(game.Faults);
    }

    [Fact]
    public void With_one_hand_on_the_keyboard_he_gets_out_as_well()
    {
        using PlayedGame game = Open(hard: false, seed: 1);
        // Set before the walkthrough is made, so that the whole route is played with the keyboard
        // present.
        game.HasKeyboard = true;
        new Walkthrough(game, Table(game), "quiet").Play();
        Assert.Empty(game.Faults);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// Holds the quiet way to more than a clean end: at least two guards taken from behind, and no
    /// leaks noted by Pace. Alone he has no guards to take, so that count is waived.
    /// </summary>
    private void Play(string way, bool isAlone = false, bool hard = false, int seed = 1)
    {
        using PlayedGame game = Open(hard, seed);
        new SkilledPlayer(game).Listen();
        game.Pace = new Pace(game);
        new Walkthrough(game, Table(game), way, isAlone).Play();
        Assert.Empty(game.Faults);
        // He is not always lucky: in some rooms they may see him all the same.
        Assert.True(isAlone || game.Mission.stealthKills >= 2, $"{game.Mission.stealthKills} from behind, {game.Fights} fights");
        // Only what begins may take memory: walking, sneaking, waiting and fighting go on without.
        Assert.True(game.Pace.Leaks.Count == 0, string.Join('\n', game.Pace.Leaks));
    }

    /// <summary>
    /// The caller owns the game and has to dispose it before the folder is deleted.
    /// </summary>
    private PlayedGame Open(bool hard, int seed)
    {
        var game = new PlayedGame(BuiltContent.All, folder, seed);
        game.Open(Table(game), hard);
        return game;
    }

    /// <summary>
    /// Loaded from the resources of the game that is passed in, so that game must exist first.
    /// </summary>
    private static LevelTable Table(PlayedGame game) => game.World.Resources.Load<LevelTable>("Level1")!;
}
