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
        hero.lifes = hero.totalLives = 100_000;
        EnemyPatrol guard = mission.enemyController.enemiesList.Find(static guard => guard.id == 8)!;
        hero.rigidBody.MoveTo(new(isFoundFirst ? Zone + 10 : Zone, Floor + 0.2f));
        if (!isFoundFirst)
            game.Until(() => mission.arTutorialEnabled, 3, "is taught");

        guard.Node.Position = guard.Node.Position with { X = Zone + 25 };
        guard.IsFacingRight = false;
        game.Until(() => hero.isPlayersTurn && hero.CanDrag, 20, "may act in the fight");
        if (isFoundFirst)
        {
            player.Dash(Zone - hero.Node.Place.X);
            game.Until(() => hero.isPlayersTurn && hero.CanDrag, 20, "may act in the fight again");
        }
        Assert.False(mission.arTutorialEnabled);

        guard.Die(null);
        game.Until(() => mission.arTutorialEnabled, 5, "is taught when the fight is over");
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
