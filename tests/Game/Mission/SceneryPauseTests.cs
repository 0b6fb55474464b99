/*
 * Checks that particles, animators, sounds and pictures follow the state of the mission and return
 * to what they were. Pausing goes through timeManager, the menu's silence through SoundManager,
 * and the glasses through cameraController. Pause and Resume, like Hold and Give, come in pairs
 * that name the same holder, here the test itself.
 */
namespace Velbrand.Tests;

public sealed class SceneryPauseTests : IDisposable
{
    private readonly MissionStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Scenery_stands_still_with_the_game_and_only_what_moved_goes_on()
    {
        stage.Play("Level1", 1);
        var scenery = new Node("scenery");
        Particles smoke = scenery.Add<Particles>(), burst = new Node("burst", scenery).Add<Particles>();
        // The node is inactive, yet the pause has to reach its animator too.
        Animator sign = new Node("hidden", scenery) { Active = false }.Add<Animator>();
        scenery.Add<AnimationParticleReporter>();
        (smoke.Loop, smoke.Rate) = (true, 10);
        smoke.Play();
        // This one is not playing when the pause begins, so resuming must not start it.
        burst.Clear();
        stage.Wait(0.1f);

        stage.Mission.timeManager.Pause(this);
        Assert.Equal(0, sign.Speed);
        stage.Mission.timeManager.Resume(this);
        Assert.Equal((1, true, false), (sign.Speed, smoke.IsPlaying, burst.IsPlaying));
    }

    /// <summary>In a fight the world waits for him, and a helicopter beside him hangs in silence.</summary>
    [Fact]
    public void Whoever_comes_back_from_the_menu_hears_no_more_than_before()
    {
        stage.Play("Level1", 1);
        SoundSource rotor = new Node("rotor").Add<SoundSource>(), belt = new Node("belt").Add<SoundSource>();
        SoundManager sounds = SoundManager.Instance;
        sounds.PlaySoundAmbientLoop(rotor, "sfx_chopper_loop", false, 1, 1);
        sounds.PlaySound(belt, "sfx_alarm", false, isLoop: true, 1, 1, uniqueLoop: false);
        stage.Mission.timeManager.Pause(this);
        // A pause in time silences the ambient loop but not the ordinary one; Hold silences both.
        Assert.Equal((true, false), (rotor.IsPaused, belt.IsPaused));

        sounds.Hold(this);
        Assert.Equal((true, true), (rotor.IsPaused, belt.IsPaused));
        sounds.Give(this);
        // Give ends just the hold: the rotor stays paused because the pause in time is still in
        // force.
        Assert.Equal((true, false), (rotor.IsPaused, belt.IsPaused));
        stage.Mission.timeManager.Resume(this);
        Assert.False(rotor.IsPaused);
    }

    [Fact]
    public void Pictures_come_forward_while_the_glasses_are_on()
    {
        stage.Play("Level1", 1);
        PictureRenderer picture = new Node("sign").Add<PictureRenderer>();
        picture.Node.Add<LayerOrderSwitchSubscriber>();
        stage.Wait(0.1f);
        stage.Mission.cameraController!.EnableARMode();
        // Coming forward is checked after 0.6 seconds, while the return to the normal order is
        // expected at once.
        stage.Wait(0.6f);
        Assert.Equal(stage.Mission.arLayerOrder, picture.Order);
        stage.Mission.cameraController.DisableARMode();
        Assert.Equal(stage.Mission.normalLayerOrder, picture.Order);
    }
}
