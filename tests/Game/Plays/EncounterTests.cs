/*
 * Sets up single dangerous scenes and plays them with touches and keys: boss fights, a dog's bite,
 * a blow on a pontoon and two meetings with characters of the story. Most tests move the hero
 * straight to the scene and let a SkilledPlayer listen, then wait for a state of the game and act
 * with a Hand. Waits for him to get up also end with his death, so that the assertion after them
 * reports it without a long delay.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>The hardest fights, by touches alone and with what a player carries by then.</summary>
public sealed class EncounterTests : IDisposable
{
    /// <summary>
    /// A fresh folder for every test case, deleted in Dispose.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

    /// <param name="fewest">Turns that it takes at least, and</param>
    /// <param name="most">at most.</param>
    [Theory]
    [InlineData("Level5", 130, 190, false, 5, 10)]
    [InlineData("Level10", 108, 70, false, 8, 14)]
    [InlineData("Level10", 108, 70, true, 7, 14)]
    public void The_boss_can_be_beaten_from_the_air(string layout, float x, float y, bool hard, int fewest, int most)
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        LevelTable level = game.World.Resources.Load<LevelTable>(layout)!;
        game.Open(level, hard);
        var way = new Walkthrough(game, level, "quiet", isAlone: true);
        // Takes the walkthrough to its boss at the given place, so the way there is not part of
        // the measured fight.
        way.Skip("boss", new(x, y));
        way.Play(static () => true);
        // Both ends matter: on Level5 fewer than 5 turns would make the boss too easy, and more
        // than 10 too tough.
        Assert.InRange(game.Turns, fewest, most);
        Assert.Empty(game.Faults);
    }

    /// <summary>Level 6: a dog has seen him, and he lets it come.</summary>
    /// <param name="hold">Seconds for which the finger rests on the screen each time.</param>
    [Theory]
    [InlineData("the room", 0.06f, 0.05f)]
    [InlineData("the room", 0.06f, 0.25f)]
    [InlineData("the room", 0.3f, 0.1f)]
    [InlineData("the action button", 0.06f, 0.1f)]
    [InlineData("the space bar", 0.06f, 0.1f)]
    [InlineData("nothing", 0.06f, 0.1f)]
    public void Taps_throw_a_dog_off(string target, float hold, float pause)
    {
        // The case without taps is the counter-check, which shows that the dog does kill whoever
        // does nothing.
        bool taps = target != "nothing";
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Level6")!);
        new SkilledPlayer(game).Listen();
        PlayerControl hero = game.Hero;
        // It would save him from one bite.
        hero.armorPoints = 0;
        // Find returns null if no such guard exists, and the next use of the dog would then fail
        // the test.
        EnemyPatrol dog = game.Mission.enemyController.enemiesList.Find(static guard => guard.id == 1)!;
        // Where its patrol ends it has to run towards him all the same.
        dog.Node.Position = dog.Node.Position with { X = dog.leftPatrolEndPosition.X };
        dog.IsFacingRight = true;
        hero.rigidBody.MoveTo(new(96, 10.2f));
        // The taps must not begin before the dog has got hold of him.
        game.Until(() => hero.isDogDeathTriggered, 30, "waits for a dog");
        var hand = new Hand(game, 7);
        // A share of the screen, so it fits any size: 1000 by 500 gives the point (700, 300).
        Vector2 place = target == "the room" ? game.World.Screen.Size * new Vector2(0.7f, 0.6f)
            : game.Mission.mainDriver!.allInOneButton.Node.Area!.ScreenMiddle;
        // Ends when he has thrown the dog off or is dead; the case without taps has no other way
        // out than the second.
        while (hero is { InDogAttack: true, isDead: false })
        {
            if (target == "the space bar")
                game.World.Keys.Press(Key.Space);
            else if (taps)
                hand.Down(place);
            game.Wait(hold);
            // Releases key and finger alike, whichever was used; a round takes hold plus pause,
            // such as 0.06 + 0.05 = 0.11 seconds.
            game.World.Keys.Release(Key.Space);
            hand.Up();
            game.Wait(pause);
        }
        // Whoever taps lives, and whoever does not dies.
        Assert.Equal(!taps, hero.isDead);
        if (!taps)
            return;
        // Off the dog is not yet out of danger, so he is watched until he stands.
        game.Until(() => hero.deed is OnFoot || hero.isDead, 6, "gets up");
        Assert.False(hero.isDead);
    }

    /// <summary>Level 9: the flying fist knocks him down in the middle of a pontoon, which is hardly longer than he is.</summary>
    [Theory]
    [InlineData(283)]
    [InlineData(288)]
    public void A_blow_on_a_pontoon_does_not_throw_him_into_the_acid(float x)
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Level9")!);
        new SkilledPlayer(game).Listen();
        PlayerControl hero = game.Hero;
        hero.rigidBody.MoveTo(new(x, 74));
        // The fist is not called by the test, so there is a whole minute for it to come by and
        // strike.
        game.Until(() => hero.IsPlayerFallDown, 60, "is struck");
        game.Until(() => hero.deed is OnFoot || hero.isDead, 10, "gets up");
        Assert.False(hero.isDead);
        // Being alive is not enough: he must still be on the pontoon, within a few units of where
        // he was put.
        Assert.InRange(hero.Node.Place.X, 281, 291);
    }

    /// <summary>Level 8: the hero puts his glasses on while Lirra runs away.</summary>
    [Fact]
    public void Time_stands_still_in_the_glasses_while_somebody_leaves()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Level8")!);
        new SkilledPlayer(game).Listen();
        NarrativeEnemyBehaviour lirra = game.World.FindFirst<NarrativeEnemyBehaviour>()!;
        // Near enough to be seen, 12 units to her left.
        game.Hero.rigidBody.MoveTo(lirra.Node.Place + new Vector2(-12, 0.2f));
        game.Until(() => lirra.isDeathSequenceStarted, 20, "is seen");
        float x = lirra.Node.Place.X;
        // She must be on the run already, or her standing still later would prove nothing.
        game.Until(() => MathF.Abs(lirra.Node.Place.X - x) > 2, 30, "sees her run");
        var hand = new Hand(game, 7);
        Area glasses = game.Mission.mainDriver!.arButton.Node.Area!;
        hand.Tap(glasses);
        game.Until(static () => GlassesView.IsOn, 5, "puts his glasses on");
        // Read again once the glasses are on, as she has moved on until then.
        x = lirra.Node.Place.X;
        game.Wait(3);
        // Compares the place exactly, since in three seconds she may not move at all, nor vanish.
        Assert.Equal((true, true, x), (game.Mission.timeManager.IsPaused, lirra.Node.Active, lirra.Node.Place.X));
        hand.Tap(glasses);
        // Her flight has to go on by itself after the pause and end with her leaving the scene.
        game.Until(() => !lirra.Node.Active, 20, "sees her go");
        Assert.False(game.Mission.timeManager.IsPaused);
    }

    /// <summary>Level 9: the hero does not walk to the professor's chair.</summary>
    [Fact]
    public void A_dash_to_the_professor_frees_him_too()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Level9")!);
        var player = new SkilledPlayer(game);
        player.Listen();
        PlayerControl hero = game.Hero;
        NarrativeEnemyBehaviour professor = game.World.FindFirst<NarrativeEnemyBehaviour>()!;
        // Starts 20 units to the right, so that a dash to the left leads to the chair.
        hero.rigidBody.MoveTo(professor.Node.Place + new Vector2(20, 0.2f));
        game.Wait(1);
        Vector2 middle = game.World.Screen.Size / 2;
        var hand = new Hand(game, 7);
        hand.Down(middle);
        game.Wait(0.3f);
        // The finger rests first and then moves left by a twentieth of the screen's height, 50 on
        // a screen 1000 high; letting go sets him off.
        hand.Move(middle + new Vector2(-game.World.Screen.Size.Y / 20, 0));
        game.Wait(0.1f);
        hand.Up();
        game.Until(() => professor.isDeathSequenceStarted, 10, "comes to the professor");
        // Listen is part of the condition, so it is called again while the scene plays. The scene
        // is over when the professor is done, the hero is on foot and nothing holds him any more.
        game.Until(() => { player.Listen(); return professor.isDead && hero.deed is OnFoot && !hero.PausedByNarratveEnemy; }, 40, "frees the professor");
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
