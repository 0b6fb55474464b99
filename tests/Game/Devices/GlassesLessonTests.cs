/*
 * Plays whole levels to check when the lesson about the glasses begins, once around a fight and
 * once after a leap across its place. Each test opens a level in a PlayedGame, puts the hero down
 * by moving his rigid body, and lets the game run in Until, which takes a condition, a limit and
 * words for what is expected. Dispose deletes the temporary folder that the game was given.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>Chapter 3: the lesson about the glasses takes the hero's stick, and nobody puts on glasses in a fight.</summary>
public sealed class GlassesLessonTests : IDisposable
{
    private const float Zone = 149.5f, Floor = 10;

    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_lesson_waits_until_a_fight_is_over_whichever_began_first(bool isFoundFirst)
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Level3")!);
        var player = new SkilledPlayer(game);
        player.Listen();
        (LevelManager mission, PlayerControl hero) = (game.Mission, game.Hero);
        // With so many lives the hero outlasts the fight, however long he waits for his turn.
        hero.lifes = hero.totalLives = 100_000;
        EnemyPatrol guard = mission.enemyController.enemiesList.Find(static guard => guard.id == 8)!;
        hero.rigidBody.MoveTo(new(isFoundFirst ? Zone + 10 : Zone, Floor + 0.2f));
        if (!isFoundFirst)
            game.Until(() => mission.arTutorialEnabled, 3, "is taught");

        // The guard stands at 174.5 and looks left, towards the hero at 149.5 or 159.5.
        guard.Node.Position = guard.Node.Position with { X = Zone + 25 };
        guard.IsFacingRight = false;
        game.Until(() => hero.isPlayersTurn && hero.CanDrag, 20, "may act in the fight");
        if (isFoundFirst)
        {
            // The distance is negative, about -10, and is measured from wherever the fight has
            // left him.
            player.Dash(Zone - hero.Node.Place.X);
            game.Until(() => hero.isPlayersTurn && hero.CanDrag, 20, "may act in the fight again");
        }
        Assert.False(mission.arTutorialEnabled);

        guard.Die(null);
        game.Until(() => mission.arTutorialEnabled, 5, "is taught when the fight is over");
    }

    /// <summary>Otherwise he would have no glasses for the rest of the chapter.</summary>
    [Fact]
    public void Whoever_leaps_over_the_place_of_the_lesson_is_taught_where_he_lands()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Level2")!);
        var player = new SkilledPlayer(game);
        player.Listen();
        // No guard may find him here, as a fight would hold the lesson back.
        foreach (EnemyPatrol guard in game.Mission.enemyController.enemiesList)
            guard.Node.Active = false;
        game.Hero.HasJumpBoots = true;
        game.Hero.rigidBody.MoveTo(new(293.5f, 40.2f));
        game.Wait(1);
        player.Jump(304, 310, 40);
        game.Until(() => game.Mission.arTutorialEnabled, 3, "is taught");
        Assert.True(game.Hero.Node.Place.X > 301);
        game.Until(() => game.Mission.mainDriver!.arButton.Node.IsShown, 15, "has his glasses");
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
