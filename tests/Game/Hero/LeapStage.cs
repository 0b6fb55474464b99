namespace Velbrand.Tests;

/// <summary>The hero of a running mission, who may aim, on floors of his own far away from the level.</summary>
internal sealed class LeapStage : IDisposable
{
    public static readonly Vector2 Start = new(3000, 500);

    private readonly MissionStage stage = new();

    /// <param name="width">Of the floor in whose middle he stands.</param>
    public LeapStage(float width = 200)
    {
        stage.Play("Level3", 3);
        Hero = stage.Mission.playerController!;
        stage.ReleaseHero();
        Mission.cameraController!.currentCameraState = CameraController.CameraState.Gameplay;
        Floor(Start, width);
        Hero.rigidBody.MoveTo(Start);
        Wait(0.2f);
    }

    public PlayerControl Hero { get; }

    public LevelManager Mission => stage.Mission;

    public World World => stage.World;

    /// <summary>From where he stood first.</summary>
    public Vector2 Way => Hero.Node.Place - Start;

    /// <param name="top">The middle of its upper side.</param>
    public static void Floor(Vector2 top, float width) => Block(top - new Vector2(0, 1), new(width, 2));

    public static void Block(Vector2 centre, Vector2 size) =>
        new Node("block") { Layer = Layers.Ground, Place = centre }.Add<BoxCollider>().Size = size;

    public void Wait(float seconds) => stage.Wait(seconds);

    public void WaitFor(Func<bool> isDone, float longest = 4)
    {
        for (float waited = 0; !isDone(); waited += 0.02f)
        {
            Assert.True(waited < longest, "he never gets there");
            stage.Wait(0.02f);
        }
    }

    /// <summary>Aims by pulling back, as everybody does who has not chosen otherwise, and keeps the finger down.</summary>
    /// <param name="speed">Of the jump.</param>
    /// <returns>The mark on the floor.</returns>
    public Vector2 Aim(Vector2 speed)
    {
        Trajectory aim = Hero.trajectory!;
        aim.OnDragging(default, default, TouchState.Began);
        aim.OnDragging(new(0, -1000), -speed / 0.4f, TouchState.Touching);
        Assert.True(aim.trajectoryEndPoint is { IsShown: true });
        return aim.trajectoryEndPoint.Place;
    }

    public void PushStick(JoyStickDirection direction, float seconds) => stage.PushStick(direction, seconds);

    /// <summary>Back to the last checkpoint, which is where he stood first.</summary>
    public void Retry()
    {
        GameSession session = GameManager.Instance.gameSessionHandler.gameSession!;
        (session.genericCheckpointX, session.genericCheckPointy) = ((int)Start.X, (int)Start.Y);
        Mission.CreateNewPlayerFromCheckPoint();
        Wait(1);
    }

    /// <param name="x">From where the hero stood first.</param>
    public EnemyPatrol Guard(float x, bool left = true, string template = "Enemy")
    {
        EnemyPatrol guard = LoneGuard.Put(Mission, Start + new Vector2(x, 0), left, template);
        Hero.IsFacingRight = x > 0;
        Wait(0.02f);
        return guard;
    }

    public void LiftFinger() => Hero.trajectory!.OnDragging(default, default, TouchState.Ended);

    public void Dispose() => stage.Dispose();
}
