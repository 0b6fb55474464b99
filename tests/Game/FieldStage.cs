namespace Velbrand.Tests;

/// <summary>The hero of a running mission, who walks, leaps and falls by himself, and an empty field far from the level to build on.</summary>
internal sealed class FieldStage : IDisposable
{
    public static readonly Vector2 Site = new(3000, 500);

    private readonly MissionStage stage = new();

    /// <summary>The hero stands where the level begins.</summary>
    public FieldStage(string layout, int chapter)
    {
        stage.Play(layout, chapter);
        Hero = stage.Mission.playerController!;
        stage.ReleaseHero();
        // With armour he may evade any hit, by chance.
        Mission.mainDriver!.playerArmor?.Active = false;
    }

    /// <summary>The hero stands in the field and may aim.</summary>
    /// <param name="width">Width of the floor; the hero stands in its middle.</param>
    public FieldStage(float width = 200) : this("Level3", 3)
    {
        Mission.cameraController!.currentCameraState = CameraController.CameraState.Gameplay;
        Floor(Site, width);
        Hero.rigidBody.MoveTo(Site);
        Wait(0.2f);
    }

    public PlayerControl Hero { get; }

    public LevelManager Mission => stage.Mission;

    public World World => stage.World;

    public GameSessionHandler Player => stage.Player;

    /// <summary>From the middle of the field.</summary>
    public Vector2 Way => Hero.Node.Place - Site;

    public void Dispose() => stage.Dispose();

    /// <summary>A floor 2 thick.</summary>
    /// <param name="top">The middle of its upper side.</param>
    public static BoxCollider Floor(Vector2 top, float width) => Block(top - new Vector2(0, 1), new(width, 2));

    public static BoxCollider Block(Vector2 centre, Vector2 size) => Box(centre, size, Layers.Ground);

    public static BoxCollider Box(Vector2 centre, Vector2 size, Layer layer)
    {
        BoxCollider box = new Node("built") { Layer = layer, Place = centre }.Add<BoxCollider>();
        box.Size = size;
        return box;
    }

    public void Put(Vector2 place)
    {
        Hero.Node.Place = place;
        Wait(0.2f);
    }

    /// <param name="x">From the middle of the field.</param>
    public EnemyPatrol Guard(float x, bool left = true, string template = "Enemy")
    {
        EnemyPatrol guard = LoneGuard.Put(Mission, Site + new Vector2(x, 0), left, template);
        Hero.IsFacingRight = x > 0;
        Wait(0.02f);
        return guard;
    }

    public void Wait(float seconds) => stage.Wait(seconds);

    public void WaitFor(Func<bool> isDone, float longest = 4)
    {
        for (float waited = 0; !isDone(); waited += 0.02f)
        {
            Assert.True(waited < longest, "he never gets there");
            Wait(0.02f);
        }
    }

    public void PushStick(JoyStickDirection direction, float seconds) => stage.PushStick(direction, seconds);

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

    public void LiftFinger() => Hero.trajectory!.OnDragging(default, default, TouchState.Ended);

    /// <summary>A guard fights the hero, who leaps and waits in mid-air for the next aim.</summary>
    public void LeapToPause()
    {
        Mission.enemyController.enemiesList[0].playerDetected = Hero.inCombatMode = true;
        Aim(new(40, 60));
        LiftFinger();
        WaitFor(() => Hero.isPaused && Hero.CanDrag);
    }

    /// <summary>Back to the last checkpoint, which is in the middle of the field.</summary>
    public void Retry()
    {
        GameSession session = GameManager.Instance.gameSessionHandler.gameSession!;
        (session.genericCheckpointX, session.genericCheckPointy) = ((int)Site.X, (int)Site.Y);
        Mission.CreateNewPlayerFromCheckPoint();
        Wait(1);
    }
}
