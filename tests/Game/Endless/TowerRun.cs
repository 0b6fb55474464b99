/*
 * Sets up and tears down one endless run for the tests that derive from it: a game in its own
 * temporary folder and two hands on its screen. The constructor does not start the run; Begin
 * loads the tower, and Hero, Gunmen and the helpers that move him reach through
 * LevelManager.Instance or Tower.Instance, so they need a loaded level first.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>A player with two thumbs who has just started a run up the tower.</summary>
public abstract class TowerRun : IDisposable
{
    protected static readonly Vector2 Leap = new(300, 250), Shoot = new(1000, 250);

    protected readonly PlayedGame game;
    protected readonly Hand left, right;

    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

    protected TowerRun()
    {
        game = new PlayedGame(BuiltContent.All, folder, 1);
        (left, right) = (new Hand(game, 1), new Hand(game, 2));
    }

    protected static QVPlayerControl Hero => LevelManager.Instance!.qvPlayerController!;

    protected static List<QVEnemyPatrol> Gunmen => LevelManager.Instance!.enemyController.qvEnemiesList;

    public void Dispose()
    {
        // The game ends before its folder is deleted, and the check for faults comes after both,
        // so a failing check leaves neither behind.
        game.Dispose();
        Directory.Delete(folder, recursive: true);
        Assert.Empty(game.Faults);
        GC.SuppressFinalize(this);
    }

    protected void Begin()
    {
        GameManager.Instance.PlayDirectly(game.World.Resources.Load<LevelTable>(Tower.Name)!);
        // While there is no LevelManager the pattern is simply false, so this may poll from the
        // first frame of loading.
        game.Until(static () => LevelManager.Instance is
            { qvPlayerController.Node.IsShown: true, cameraController.currentCameraState: CameraController.CameraState.Gameplay }, 20, "waits for the tower");
        game.Wait(0.5f);
    }

    /// <summary>Up by the lift, to a place on the next floor.</summary>
    protected void RideTo(int floor, Func<float> x)
    {
        while (Tower.Instance!.Floor < floor)
        {
            int next = Tower.Instance.Floor + 1;
            // He is set down at the lift of the floor he is on and rides one floor a turn: from
            // floor 1 to 3 takes two turns, and on the wanted floor or above it none.
            Hero.rigidBody.MoveTo(new(245, Tower.HeightOf(next - 1)));
            game.Until(() => Tower.Instance.Floor == next && !Hero.IsInLift, 5, "takes the lift");
        }
        PutAt(x());
    }

    /// <summary>Through the pause menu. Until a second after the start the doors of the loading screen hide its button.</summary>
    protected void PauseForMoment()
    {
        // A pause in a leap must give back the slow pace of the leap, so the scale is compared
        // with this value and not with 1.
        float pace = game.World.Time.Scale;
        MainDriver driver = LevelManager.Instance!.mainDriver!;
        left.Tap(driver.exitButton.Node.Area!);
        game.Wait(0.5f);
        Assert.Equal(0, game.World.Time.Scale);
        driver.pauseScreen!.ResumeGame();
        game.Frame();
        Assert.Equal(pace, game.World.Time.Scale);
    }

    protected void PutAt(float x)
    {
        Hero.rigidBody.MoveTo(new(x, Tower.HeightOf(Tower.Instance!.Floor)));
        game.Frame();
    }
}
