namespace Velbrand;

/// <summary>Shows the cut-scenes of the story: black screen, film, black screen. <see cref="FilmSequel"/> says what comes next.</summary>
public sealed class Films : HudPart
{
    /// <summary>The film that opens the first chapter. It consists of pictures, and a touch turns the page.</summary>
    internal const string First = "Level1Intro";

    internal const float Fade = 0.8f;

    public Node skipButton = null!;
    public Camera? videoCamera;

    /// <summary>From the call until the first picture.</summary>
    public bool videoPreparing { get; private set; }

    /// <summary>The film or picture that was shown last.</summary>
    public string currentCutsceneCode { get; internal set; } = "";

    /// <summary>A film is shown that nobody has skipped.</summary>
    public bool IsOn { get; private set; }

    private VideoPlayer player = null!;

    /// <summary>The running film opens the mission.</summary>
    private bool opensMission;
    /// <summary>The running film ends the mission.</summary>
    private bool endsMission;
    /// <summary>When the film began, by the clock of the mission.</summary>
    private long begunAt;
    private Routine? film;

    /// <summary>A film is over; computers that started it go on.</summary>
    public event Action<Node?>? CutSceneDismissed;

    public override void Created()
    {
        player = Node.GetOrAdd<VideoPlayer>();
        player.Camera = videoCamera;
    }

    /// <summary>A touch on a picture of the first film turns the page.</summary>
    public override void EachFrame()
    {
        if (IsOn && currentCutsceneCode == First && World.Touches.WentDown)
            Music(0).GoTo(player.Turn());
    }

    /// <summary>The mission begins with this film.</summary>
    internal void Open(string code)
    {
        opensMission = true;
        Play(code, 0, -1);
    }

    /// <param name="endsMission">The mission is won when the film is over.</param>
    internal void Play(string code, float delay, bool endsMission, int subtitles)
    {
        this.endsMission = endsMission;
        Mission?.IsNearlyWon |= endsMission;
        Play(code, delay, subtitles);
    }

    /// <param name="subtitles">Below 0: none.</param>
    internal void Play(string code, float delay, int subtitles) => film = StartRoutine(CheckAndPlayVideo(code, delay, subtitles));

    public IEnumerator<Wait> CheckAndPlayVideo(string sceneCode, float delay, int subtitlesIndex)
    {
        videoPreparing = true;
        begunAt = Mission?.Now ?? 0;
        currentCutsceneCode = sceneCode;
        player.Address = GameFiles.Streaming.Resolve(sceneCode + ".mp4");
        // While the screen turns black, not when it is.
        player.Prepare();
        Driver.DisableRedAlertAndDetectedText();
        Driver.DisableCombatTimerText();

        if (opensMission)
        {
            SwitchCameras(toFilm: true);
            yield return 2;
        }
        else
        {
            Dialogues?.DisableHUD();
            if (delay > 0)
                yield return delay;
            yield return StartRoutine(Driver.veil.FadeScreen(0, fadeToDark: true, null, Fade));
            SwitchCameras(toFilm: true);
        }

        while (!player.IsPrepared)
            yield return Wait.Frame;
        videoPreparing = false;
        player.Ended += OnMovieFinished;
        player.Play();
        IsOn = true;
        if (sceneCode == "L10_2")
            SoundManager.Instance.Stop(Music(2));
        if (subtitlesIndex >= 0)
            Dialogues?.DisplayCutsceneSubtitles(subtitlesIndex, player);
        bool isKnown = PlaySound(sceneCode);
        if (!isKnown)
            yield break;
        yield return sceneCode == First ? 2 : 0.5f;
        skipButton.Active = IsOn && currentCutsceneCode == sceneCode;
    }

    /// <summary>The film is over, or the player skips it.</summary>
    internal void OnMovieFinished()
    {
        if (!IsOn)
            return;
        IsOn = false;
        player.Ended -= OnMovieFinished;
        skipButton.Active = false;
        SoundManager sounds = SoundManager.Instance;
        // The second film of the tower follows the first without showing the game in between.
        bool goesOn = endsMission || currentCutsceneCode == "L5_2";
        sounds.Stop(Music(2));
        if (!goesOn)
            sounds.Resume(Music(0));
        StartRoutine(FadeSound(currentCutsceneCode));
        Dialogues?.DismissSubtitles();
        if (currentCutsceneCode == "L10_3")
            Mission?.enemyController.SpawnVantrel();
        if (opensMission)
        {
            opensMission = false;
            Driver.BeginPlayAfterFilm(currentCutsceneCode);
        }
        StartRoutine(Driver.veil.FadeScreen(0, fadeToDark: true, goesOn ? TriggerDialogueAfterCutscene : ShowGameAgain, Fade));
        // The story does not count as time played.
        if (Mission is { } mission)
            mission.cutSceneTime += (int)(mission.Now - begunAt);
    }

    public void TriggerDialogueAfterCutscene()
    {
        CutSceneDismissed?.Invoke(null);
        if (endsMission)
            EndMission();
        else
            FilmSequel.Begin(currentCutsceneCode, this);
    }

    /// <summary>
    /// The hero died while the last film of the mission ran or was about to: it must not win the mission, nor hide the result.
    /// </summary>
    internal void BreakOff()
    {
        // The screen may have been fading to black for the film.
        if (film is { IsDone: false })
            Driver.veil.cutsceneBgFadeImage.Node.Active = false;
        film?.Stop();
        player.Ended -= OnMovieFinished;
        (endsMission, videoPreparing, IsOn) = (false, false, false);
        CutSceneDismissed = null;
        skipButton.Active = false;
        Dialogues?.DismissSubtitles();
        SwitchCamerasToGameplay();
    }

    internal void SwitchCamerasToGameplay()
    {
        player.Stop();
        SwitchCameras(toFilm: false);
    }

    private void ShowGameAgain()
    {
        SwitchCamerasToGameplay();
        StartRoutine(Driver.veil.FadeScreen(0, fadeToDark: false, TriggerDialogueAfterCutscene, Fade));
    }

    /// <summary>Only parts of the interface with a canvas of their own are drawn over a film: black screens, subtitles, "skip".</summary>
    private void SwitchCameras(bool toFilm)
    {
        videoCamera?.Node.Active = toFilm;
        Driver.mainCamera?.Node.Active = !toFilm;
        Driver.canvas.On = !toFilm;
    }

    private void EndMission()
    {
        if (Mission is not { } mission)
            return;
        if (currentCutsceneCode == "L10_4")
        {
            foreach (SoundSource ambience in mission.environmentalObjectsHandler.ambientSounds)
                SoundManager.Instance.StopAmbientLoop(ambience);
            SoundManager.Instance.Stop(Music(1));
            SoundManager.Instance.Stop(Music(2));
        }
        player.Stop();
        Driver.canvas.On = true;
        mission.MissionAchieved();
    }

    /// <summary>Returns whether the player has seen the film before, and so may skip it.</summary>
    private static bool PlaySound(string film)
    {
        SoundManager sounds = SoundManager.Instance;
        if (film == First)
        {
            sounds.PlayMusic("sfx_storyboard", 0);
            bool isFirst = Session.userInfo is { firstLaunch: true };
            Session.userInfo?.firstLaunch = false;
            return !isFirst;
        }
        Sound.Play(film);
        sounds.Pause(Music(0));
        sounds.Stop(Music(1));
        if (Session.gameSession is not { } session || session.cutSceneCodes.Contains(film))
            return true;
        session.cutSceneCodes.Add(film);
        return false;
    }

    /// <summary>The sound fades with the picture: some sounds last longer, and skipping a film cuts into its music.</summary>
    private IEnumerator<Wait> FadeSound(string film)
    {
        if (AudioSources.Instance.sfxAudio.FindLast(source => source.IsPlaying && source.Clip?.Name == film) is not { } sound)
            yield break;
        for (float volume = sound.Volume; volume > 0 && sound.IsPlaying && sound.Clip?.Name == film; volume -= World.Time.Delta / Fade)
        {
            sound.Volume = volume;
            yield return Wait.Frame;
        }
        SoundManager.Instance.StopSFX(film);
    }

    private static SoundSource Music(int source) => AudioSources.Instance.music[source];
}

/// <summary>How a part of the story is told.</summary>
public enum CutsceneType
{
    Video = 0,
    Photo = 1,
}
