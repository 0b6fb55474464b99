/*
 * Places an emitter at a chosen distance from a hero who stands still at the origin, lets the
 * world run a frame, and reads the volume that AudioAttenuation gave the sound source. The
 * constructor sets up the level manager, hero and camera that the volume depends on, and each test
 * changes one of these or the emitter's own settings. A change is heard only after another frame.
 */
namespace Velbrand.Tests;

public sealed class AudioAttenuationTests : IDisposable
{
    private readonly PlayerStage stage = new();
    private readonly LevelManager level;

    public AudioAttenuationTests()
    {
        level = new Node("LevelManager").Add<LevelManager>();
        var hero = new Node("Hero");
        // Without gravity, and with its control off, the hero keeps its place, so the emitter's x
        // is the distance.
        hero.Add<Body>().GravityScale = 0;
        hero.Add<Animator>();
        level.playerController = hero.Add<PlayerControl>();
        level.playerController.On = false;
        level.cameraController = new Node("Camera").Add<CameraController>();
    }

    public void Dispose() => stage.Dispose();

    private (SoundSource Source, AudioAttenuation Attenuation) Emitter(float x, Action<AudioAttenuation>? set = null)
    {
        var node = new Node("Emitter") { Position = new(x, 0, 0) };
        SoundSource source = node.Add<SoundSource>();
        var attenuation = new AudioAttenuation();
        // The settings are made before the component joins the node, so it never runs with others.
        set?.Invoke(attenuation);
        node.Add(attenuation);
        stage.World.Frame(Clock.Step);
        return (source, attenuation);
    }

    /// <summary>
    /// Between the two distances the volume falls in a straight line: at 15, with zero at 20 and
    /// min at 10, half the way is left, and half of 0.8 is 0.4. Beyond the zero distance there is
    /// silence even within the min distance, as 6 with zero at 5 and min at 10 shows.
    /// </summary>
    [Theory]
    [InlineData(5, 20, 0, 1, 0.75f)]
    [InlineData(25, 20, 0, 1, 0)]
    [InlineData(15, 20, 10, 0.8f, 0.4f)]
    [InlineData(9, 20, 10, 1, 1)]
    [InlineData(10, 10, 10, 1, 1)] // no way between all and nothing
    [InlineData(10.1f, 10, 10, 1, 0)]
    [InlineData(6, 5, 10, 1, 0)]
    public void Is_as_loud_as_the_hero_is_near(float distance, float zero, float min, float max, float heard)
    {
        (SoundSource source, AudioAttenuation _) = Emitter(distance, a => (a.zeroDistance, a.minDistance, a.maxVolume) = (zero, min, max));
        Assert.Equal(heard, source.Volume, 0.001f);
    }

    [Fact]
    public void Only_the_room_in_view_is_heard()
    {
        BoxCollider here = Room(0);
        BoxCollider there = Room(100);
        (SoundSource source, AudioAttenuation attenuation) = Emitter(2);
        float Heard(BoxCollider? framed)
        {
            level.cameraController!.roomFollow = framed;
            stage.World.Frame(Clock.Step);
            return source.Volume;
        }
        // The calls run from left to right, each with a frame of its own, so the last silence
        // comes from having no room at all.
        Assert.Equal((0.9f, 0f, 0f), (Heard(here), Heard(there), Heard(null)));
        attenuation.ignoreRoom = true;
        Assert.Equal(0.9f, Heard(there));
        level.cameraController!.currentCameraState = CameraController.CameraState.ARMode;
        Assert.Equal(0, Heard(here));
        // Back in gameplay, so that the next silence can only come from the completed mission.
        level.cameraController.currentCameraState = CameraController.CameraState.Gameplay;
        level.missionCompleted = true;
        Assert.Equal(0, Heard(here));
    }

    [Fact]
    public void A_loud_machine_pushes_the_music_back()
    {
        SoundSource music = AudioSources.Instance.music[0];
        (music.Clip, music.Loop) = (new("music", Recording.Plain(new short[Mixer.Rate], 1)), true);
        music.Play();
        (SoundSource source, AudioAttenuation _) = Emitter(5, a => a.reduceMusicVolume = true);
        Assert.Equal(0.25f * 0.65f, music.Volume, 0.001f);

        level.playerController!.IsPlayerInCombatMode = true;
        stage.World.Frame(Clock.Step);
        Assert.Equal((true, 0f), (music.IsPaused, source.Volume));
    }

    private static BoxCollider Room(float x)
    {
        // The room is 40 wide, so the one at 0 holds the emitter at 2 and the one at 100 does not.
        BoxCollider room = new Node("Room") { Position = new(x, 0, 0), Layer = Layers.Room }.Add<BoxCollider>();
        (room.Size, room.Trigger) = (new(40, 20), true);
        return room;
    }
}
