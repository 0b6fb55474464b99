/*
 * Exercises the game's sound layer on a stage whose frames the tests advance by hand. The
 * constructor writes silent clips of known length into the stage's folder, so a test can work out
 * from the time passed which sources must still be playing. Tests reach the layer through the
 * singletons SoundManager and AudioSources, start sounds, let time go by with Pass and then look
 * at the sources. Clips that load in the background are awaited with PassUntilAtHand, which mixes
 * real waiting with frames.
 */
using System.Runtime.CompilerServices;

namespace Velbrand.Tests;

public sealed class SoundTests : IDisposable
{
    private readonly PlayerStage stage = new();

    /// <summary>
    /// The field initialiser has already built the stage when this body runs. The files are written
    /// first and the clip store is replaced last, before a test touches Sound or Sources. The
    /// lengths matter: the timings below rest on 0.4 s for the kick and 1.6 s for the alarm.
    /// </summary>
    public SoundTests()
    {
        foreach ((string path, float seconds) in new[]
                 {
                     ("Audio/sfx_button_tap", 0.1f), ("Audio/digital_typing_loop", 1), ("Audio/Logo", 2), ("Audio/music_main_menu", 3),
                     ("Audio/Mission/sfx_kick", 0.4f), ("Audio/Mission/sfx_alarm", 1.6f),
                 })
            Write(path, seconds);
        stage.World.Clips = new(new ContentFolder(stage.Folder));
    }

    public void Dispose() => stage.Dispose();

    private static SoundManager Sound => SoundManager.Instance;

    private static AudioSources Sources => AudioSources.Instance;

    /// <summary>
    /// Ordinal order puts capitals before small letters, so "Logo" comes before
    /// "digital_typing_loop". Expected lists must be written in that order.
    /// </summary>
    private IEnumerable<string> AtHand => Sound.SoundList.Select(c => c.Key).Order(StringComparer.Ordinal);

    private void Write(string path, float seconds)
    {
        string file = Path.Combine(stage.Folder, "sounds", path + SoundFile.Ending);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using FileStream stream = File.Create(file);
        // A new array holds only zeros, so the clip is silence, and its length comes from the
        // sample count alone: 0.4 s gives 0.4 times Mixer.Rate samples.
        SoundFile.Write(stream, [Recording.Plain(new short[(int)(seconds * Mixer.Rate)], 1)], preload: false);
    }

    /// <summary>
    /// Runs whole frames only. Rounding keeps a quotient such as 24.9999 from losing a frame, but a
    /// time below half a step runs none.
    /// </summary>
    private void Pass(float seconds)
    {
        for (int i = 0; i < MathF.Round(seconds / Clock.Step); i++)
            stage.World.Frame(Clock.Step);
    }

    private void Kick(float pitch = 1) => Sound.PlaySound(Sources.sfxAudio, "sfx_kick", false, false, pitch, 1, false);

    /// <summary>
    /// Takes the complete expected list, in ordinal order. It gives up after 5000 rounds of at
    /// least 2 ms, some ten seconds, and the closing assertion then shows what was at hand instead.
    /// </summary>
    private void PassUntilAtHand(params string[] clips)
    {
        for (int patience = 5000; patience > 0 && !AtHand.SequenceEqual(clips); patience--)
        {
            Thread.Sleep(2); // clips are read beside the frames
            Pass(Clock.Step);
        }
        Assert.Equal(clips, AtHand);
    }

    /// <summary>
    /// Two clips stay throughout, while the others change with the scene: Logo gives way to the
    /// menu's theme, that to the mission's two clips, and null leaves just the common pair.
    /// </summary>
    [Fact]
    public void Each_scene_brings_its_clips()
    {
        // The value is discarded; the read counts for what it sets off, since the first clips are
        // awaited straight after it.
        _ = Sources;
        PassUntilAtHand("Logo", "digital_typing_loop", "sfx_button_tap");
        Sources.LoadSceneSpecificAudioData("MainMenu");
        PassUntilAtHand("digital_typing_loop", "music_main_menu", "sfx_button_tap");
        Sources.LoadSceneSpecificAudioData("MainMenu"); // its theme is still on the way when the mission comes
        Sources.LoadSceneSpecificAudioData("Mission");
        Assert.Superset(new HashSet<string> { "sfx_alarm", "sfx_kick" }, AtHand.ToHashSet()); // at once: the first shot must not stutter
        // The theme asked for just before must be missing here, so a load that finishes late may
        // not slip its clip into the next scene.
        PassUntilAtHand("digital_typing_loop", "sfx_alarm", "sfx_button_tap", "sfx_kick");
        Sources.LoadSceneSpecificAudioData(null);
        PassUntilAtHand("digital_typing_loop", "sfx_button_tap");
        Assert.Null(Sound.GetClip("sfx_kick"));
    }

    /// <summary>
    /// Four kicks in one frame each need a source of their own. After 0.5 s the 0.4 s clips are
    /// over, so the fifth kick takes the first source again and the list stays at four.
    /// </summary>
    [Fact]
    public void The_pool_of_effects_grows_and_is_used_again()
    {
        Sound.LoadAllAudioClipsFromPathToList("Mission");
        for (int i = 0; i < 4; i++)
            Kick();
        Assert.Equal(4, Sources.sfxAudio.Count);
        Pass(0.5f);
        Kick();
        Assert.Equal(4, Sources.sfxAudio.Count);
        Assert.True(Sources.sfxAudio[0].IsPlaying);
        Assert.Equal("sfx_kick", Sources.sfxAudio[0].Clip!.Name);
    }

    [Fact]
    public void What_happens_at_once_is_heard_one_after_the_other()
    {
        Sound.LoadAllAudioClipsFromPathToList("Mission");
        // The full name is needed because the property Sound of this class hides the type
        // Velbrand.Sound.
        for (int i = 0; i < 9; i++)
            Velbrand.Sound.Play("sfx_kick");
        int Heard() => Sources.sfxAudio.Count(static source => source.IsPlaying);
        // Nine requests leave four sources playing. The 0.4 s clips then end at different times:
        // three still play at 0.42 s and one at 0.52 s, so they cannot have started together.
        Assert.Equal(4, Heard());
        Pass(0.42f);
        Assert.Equal(3, Heard());
        Pass(0.1f);
        Assert.Equal(1, Heard());
        Velbrand.Sound.Play("sfx_kick");
        Pass(0.38f);
        // The new kick is 0.38 s old and has 0.02 s left, while the last of the first group has
        // ended. One source means that the new kick was neither refused nor held back behind the
        // old ones.
        Assert.Equal(1, Heard());
    }

    /// <summary>The collars of all guards explode in the same frame, and each cries from his own throat.</summary>
    [Fact]
    public void What_happens_at_once_is_heard_one_after_the_other_from_different_sources_too()
    {
        Sound.LoadAllAudioClipsFromPathToList("Mission");
        SoundSource[] throats = [.. Enumerable.Range(0, 9).Select(static _ => new Node("throat").Add<SoundSource>())];
        foreach (SoundSource throat in throats)
            Velbrand.Sound.Play(throat, "sfx_kick");
        int Heard() => throats.Count(static throat => throat.IsPlaying);
        // Each throat has a source of its own, so the limit of four must be counted by clip and
        // not by source or pool.
        Assert.Equal(4, Heard());
        Pass(0.42f);
        Assert.Equal(3, Heard());
    }

    /// <summary>
    /// The claim on a unique loop belongs to the clip's name. Stopping the first source silences it
    /// but keeps the claim, so the second stays silent until Stop is called with the name.
    /// </summary>
    [Fact]
    public void A_unique_loop_starts_again_only_after_a_stop_by_name()
    {
        Sound.LoadAllAudioClipsFromPathToList("Mission");
        (SoundSource first, SoundSource second) = (Sources.ambienceAudio[0], Sources.ambienceAudio[1]);
        void Alarm(SoundSource source) => Sound.PlaySound(source, "sfx_alarm", false, true, 1, 1, uniqueLoop: true);
        Alarm(first);
        Alarm(second);
        Assert.Equal((true, false), (first.IsPlaying, second.IsPlaying));
        Sound.Stop(first);
        Alarm(second);
        Assert.False(second.IsPlaying);
        Sound.Stop("sfx_alarm");
        Alarm(second);
        Assert.True(second.IsPlaying);
    }

    /// <summary>
    /// While IsLoading is set, a sound for the effects pool does not start, but ambience, interface
    /// sounds and music do. The second argument of PlayUISound picks the source, hence uiAudio[1].
    /// </summary>
    [Fact]
    public void During_a_scene_change_only_effects_wait()
    {
        Sound.LoadAllAudioClipsFromPathToList("Mission");
        stage.Manager.IsLoading = true;
        Kick();
        Sound.PlaySound(Sources.ambienceAudio[0], "sfx_alarm", false, true, 1, 1, false);
        Sound.PlayUISound("sfx_button_tap", 1, 1, 0, false);
        Sound.PlayMusic("music_main_menu", 0, false, 0.5f, 0);
        Assert.Equal((false, true, true, true),
            (Sources.sfxAudio[0].IsPlaying, Sources.ambienceAudio[0].IsPlaying, Sources.uiAudio[1].IsPlaying, Sources.music[0].IsPlaying));
    }

    /// <summary>
    /// The limits are 0.85 and 1.15: 0.5 is raised to the lower one, 1.3 is cut to the upper one,
    /// and 1.1 lies between them and passes unchanged.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0.85f)]
    [InlineData(1.1f, 1.1f)]
    [InlineData(1.3f, 1.15f)]
    public void Effects_keep_their_pitch_within_limits(float asked, float heard)
    {
        Sound.LoadAllAudioClipsFromPathToList("Mission");
        Kick(asked);
        Assert.Equal(heard, Sources.sfxAudio[0].Pitch);
    }

    /// <summary>
    /// A button without a "sound" entry plays the usual tap, a named clip replaces it, and an empty
    /// name makes the button silent.
    /// </summary>
    [Theory]
    [InlineData("{}", "sfx_button_tap")]
    [InlineData("{ \"sound\": \"digital_typing_loop\" }", "digital_typing_loop")]
    [InlineData("{ \"sound\": \"\" }", null)]
    public void A_button_is_heard_as_its_template_says(string button, string? heard)
    {
        _ = stage.Manager;
        // With two dollar signs only the doubled braces insert the parameter; single braces remain
        // part of the JSON.
        Template.Parse("test", $$"""{ "name": "canvas", "Canvas": {}, "children": [{ "name": "button", "Area": {}, "Image": {}, "Button": {{button}} }] }""")
            .BuildAll(stage.World);
        stage.World.Frame(0.02f);
        Vector2 middle = stage.World.Screen.Size / 2;
        stage.World.Touches.Down(1, middle);
        // The finger goes down and up in different frames, so that the button sees both the press
        // and the release.
        stage.World.Frame(0.02f);
        stage.World.Touches.Up(1, middle);
        stage.World.Frame(0.02f);
        Assert.Equal(heard, Sources.uiAudio[0] is { IsPlaying: true } source ? source.Clip!.Name : null);
    }

    [Fact]
    public void The_settings_mute_sounds_and_music_apart()
    {
        Sound.LoadAllAudioClipsFromPathToList("Mission");
        Sources.StartRoutine(Sound.AmbientSoundSwitch("sfx_alarm", 0));
        Pass(1.6f);
        UserInfo user = stage.Player.userInfo!;
        (user.soundOn, user.musicOn) = (false, false);
        Sound.UpdateAudioSettings();
        Sound.PlayMusic("music_main_menu", 0, false, 0.5f, 0);
        Sound.PlayUISound("sfx_button_tap", 0, 0.7f, 0, false);
        (SoundSource music, SoundSource tap, SoundSource ambience) = (Sources.music[0], Sources.uiAudio[0], Sources.ambienceAudio[0]);
        // Music and tap were started after the switch and are muted all the same. Their volumes
        // stay at 0.5 and 0.7, because muting is kept apart from volume.
        Assert.Equal((true, 0.5f, true, 0.7f, true), (music.Mute, music.Volume, tap.Mute, tap.Volume, ambience.Mute));
        user.musicOn = true;
        Sound.UpdateAudioSettings();
        // Ambience follows soundOn, not musicOn. The music was playing silently all the time, so
        // it needs no new start.
        Assert.Equal((false, true, true), (music.Mute, tap.Mute, ambience.Mute));
        Assert.True(music.IsPlaying);
    }

    /// <summary>
    /// A unique loop is still known by name when its node is destroyed. Pausing, muting and
    /// stopping must then pass over it without an exception, and a null source or an unknown clip
    /// name is ignored.
    /// </summary>
    [Fact]
    public void Sources_of_a_closed_scene_do_no_harm()
    {
        Sound.LoadAllAudioClipsFromPathToList("Mission");
        var crate = new Node("Crate");
        Sound.PlaySound(crate.Add<SoundSource>(), "sfx_alarm", false, true, 1, 1, true);
        crate.Destroy();
        Pass(Clock.Step);
        Sound.PauseAllLoops(true);
        Sound.SoundMute = true;
        Sound.Stop("sfx_alarm");
        Sound.PlaySound((SoundSource?)null, "sfx_kick", false, false, 1, 1, false);
        Sound.PlaySound(Sources.sfxAudio, "no such clip", false, false, 1, 1, false);
        Assert.False(Sources.sfxAudio[0].IsPlaying);
    }

    [Fact]
    public void Nothing_keeps_the_scene_of_a_loop_that_is_gone()
    {
        Sound.LoadAllAudioClipsFromPathToList("Mission");
        WeakReference scene = Close();
        SoundSource next = new Node("lamp").Add<SoundSource>();
        Sound.PlaySound(next, "sfx_alarm", true, false, 1, 1, false);
        Pass(0.1f);
        GC.Collect();
        Assert.False(scene.IsAlive);

        // Without inlining, the local source lives only in this method's own frame. Otherwise the
        // caller's frame could keep the node reachable during the collection, and the test would
        // fail without a leak.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference Close()
        {
            SoundSource source = new Node("computer").Add<SoundSource>();
            Sound.PlaySound(source, "sfx_alarm", true, false, 1, 1, false);
            Pass(0.1f);
            source.Node.Destroy();
            Pass(0.1f);
            return new(source.Node);
        }
    }

    /// <summary>
    /// Half of 0.25 is 0.125, the middle of the accepted range. At 0.36 s the old clip has sunk
    /// about that far, at 1.16 s the new one has risen as far, and by 1.66 s it has the full
    /// volume.
    /// </summary>
    [Fact]
    public void Ambience_fades_over()
    {
        Sound.LoadAllAudioClipsFromPathToList("Mission");
        Sound.ChangeAmbientVolumeTo(0.25f);
        SoundSource source = Sources.ambienceAudio[2];
        Sound.PlaySound(source, "sfx_kick", false, true, 1, 0.25f, false);
        Sources.StartRoutine(Sound.AmbientSoundSwitch("sfx_alarm", 2));
        Pass(0.36f);
        Assert.Equal("sfx_kick", source.Clip!.Name);
        Assert.InRange(source.Volume, 0.1f, 0.15f);
        Pass(0.8f);
        Assert.Equal("sfx_alarm", source.Clip!.Name);
        Assert.InRange(source.Volume, 0.1f, 0.15f);
        Pass(0.5f);
        Assert.Equal((0.25f, true), (source.Volume, source.IsPlaying));
    }

    /// <summary>
    /// Two plays of 0.4 s would end at 0.8 s, yet the clip is heard at 1.1 s. Three plays end at
    /// 1.2 s, which fits both checks, and the report comes once, after the sound has ended.
    /// </summary>
    [Fact]
    public void A_clip_is_repeated_and_then_reported()
    {
        Sound.LoadAllAudioClipsFromPathToList("Mission");
        int reported = 0;
        Sources.StartRoutine(Sound.PlaySoundInLoop(Sources.sfxAudio, "sfx_kick", 2, false, () => reported++, 1));
        Pass(1.1f);
        Assert.Equal((0, true), (reported, Sources.sfxAudio[0].IsPlaying));
        Pass(0.3f);
        Assert.Equal((1, false), (reported, Sources.sfxAudio[0].IsPlaying));
    }

    /// <summary>
    /// Pausing the time manager pauses the machine's loop, while the kick plays on and ends, being
    /// 0.6 s old by then.
    /// </summary>
    [Fact]
    public void The_logic_pause_holds_the_scenery_only()
    {
        Sound.LoadAllAudioClipsFromPathToList("Mission");
        LevelManager level = new Node("LevelManager").Add<LevelManager>();
        SoundSource machine = new Node("Machine").Add<SoundSource>();
        Sound.PlaySoundAmbientLoop(machine, "sfx_alarm", false, 1, 1);
        Kick();
        Pass(0.1f);
        stage.Manager.timeManager.Pause(this);
        Pass(0.5f);
        Assert.Equal((true, false), (machine.IsPaused, Sources.sfxAudio[0].IsPlaying));
        stage.Manager.timeManager.Resume(this);
        Assert.False(machine.IsPaused);
        // The loop had run 0.1 s before the pause, and the 0.5 s of the pause must not be added.
        Assert.Equal(0.1f, machine.Position, 0.01f);
        Assert.Same(machine, Assert.Single(level.environmentalObjectsHandler.ambientSounds));
    }
}
