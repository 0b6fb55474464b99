namespace Velbrand;

// The cut-scenes of the story: black screen, cut-scene, black screen, and what its code says comes next.
public sealed partial class MainDriver
{
    private const float CutFade = 0.8f;

    public Node skipButton = null!;

    public bool showingCutscene, videoPreparing;
    public string currentCutsceneCode = "";

    public VideoPlayer videoPlayer = null!;

    /// <summary>The running cut-scene opens the mission.</summary>
    private bool levelStartCutscene;
    /// <summary>The running cut-scene ends the mission.</summary>
    private bool levelEndWithCutscene;
    /// <summary>When the cut-scene began, by the clock of the mission.</summary>
    private long cutScenePlayTime;
    private bool isFilmOn;
    private Routine? film;

    /// <summary>A cut-scene is over; computers that started it go on.</summary>
    public event Action<Node?>? CutSceneDismissed;

    /// <param name="levelEndCutscene">The mission is won when it is over.</param>
    /// <param name="subtitlesIndex">Below 0: none.</param>
    public void ShowCutsceneVideo(string sceneCode, float delay, bool levelEndCutscene, int subtitlesIndex)
    {
        levelEndWithCutscene = levelEndCutscene;
        film = StartRoutine(CheckAndPlayVideo(sceneCode, delay, subtitlesIndex));
    }

    public void PlayVideo(string sceneCode) => film = StartRoutine(CheckAndPlayVideo(sceneCode, 0, -1));

    public IEnumerator<Wait> CheckAndPlayVideo(string sceneCode, float delay, int subtitlesIndex)
    {
        videoPreparing = true;
        cutScenePlayTime = Mission?.Now ?? 0;
        videoPlayer.Stop();
        currentCutsceneCode = sceneCode;
        videoPlayer.Address = GameFiles.Streaming.Resolve(sceneCode + ".mp4");
        DisableRedAlertAndDetectedText();
        DisableCombatTimerText();

        if (levelStartCutscene)
        {
            SwitchCameras(toFilm: true);
            yield return 2;
        }
        else
        {
            Dialogues?.DisableHUD();
            if (delay > 0)
                yield return delay;
            yield return StartRoutine(FadeScreen(0, fadeToDark: true, null, CutFade));
            SwitchCameras(toFilm: true);
        }

        videoPlayer.Prepare();
        while (!videoPlayer.IsPrepared)
            yield return Wait.Frame;
        videoPreparing = false;
        videoPlayer.Ended += OnMovieFinished;
        videoPlayer.Play();
        showingCutscene = isFilmOn = true;
        if (sceneCode == "L10_2")
        {
            SoundManager.Instance.Stop(Music(2));
            CombatPanel?.Active = false;
        }
        if (subtitlesIndex >= 0)
            Dialogues?.DisplayCutsceneSubtitles(subtitlesIndex, videoPlayer);
        bool isKnown = PlayFilmSound(sceneCode);
        if (!isKnown)
            yield break;
        yield return sceneCode == FirstFilm ? 2 : 0.5f;
        skipButton.Active = isFilmOn && currentCutsceneCode == sceneCode;
    }

    /// <summary>Ends a cut-scene early.</summary>
    public void SkipVideoAction() => OnMovieFinished();

    /// <summary>A touch on a picture of the first cut-scene turns the page.</summary>
    private void TurnPage()
    {
        if (isFilmOn && currentCutsceneCode == FirstFilm && World.Touches.WentDown)
            Music(0).GoTo(videoPlayer.Turn());
    }

    public void TriggerDialogueAfterCutscene()
    {
        CutSceneDismissed?.Invoke(null);
        if (levelEndWithCutscene)
        {
            EndMissionAfterFilm();
            return;
        }
        // Whatever cut-scene it was, the player gets the controls back.
        if (currentCutsceneCode != "L5_2")
            Dialogues?.EnableHUD();
        switch (currentCutsceneCode)
        {
            case "L5_1":
                Say(1, ping: true, 3.5f, LocateThescientistCutSceneFinished);
                break;
            case "L5_2":
                levelEndWithCutscene = true;
                film = StartRoutine(CheckAndPlayVideo("L6_1", 1, 5));
                TapSound.Play("dialogue_ping");
                break;
            case "L9_1":
                Say(1, ping: true, 0.5f, AccessDeniedScreenAppeared);
                break;
            case "L10_2":
                Mission?.enemyController.BlowAllEnemiesInLevel();
                Say(2, ping: false, 1.5f, null);
                break;
        }
    }

    private void PrepareFilms()
    {
        videoPlayer = Node.GetOrAdd<VideoPlayer>();
        videoPlayer.Camera = videoCamera;
    }

    /// <summary>Returns whether the player has seen the cut-scene before, and so may skip it.</summary>
    private static bool PlayFilmSound(string film)
    {
        SoundManager sounds = SoundManager.Instance;
        if (film == FirstFilm)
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

    private void OnMovieFinished()
    {
        if (!isFilmOn)
            return;
        isFilmOn = false;
        videoPlayer.Ended -= OnMovieFinished;
        skipButton.Active = false;
        OnVideoFinish();
    }

    private void OnVideoFinish()
    {
        SoundManager sounds = SoundManager.Instance;
        sounds.Stop(Music(2));
        sounds.Resume(Music(0));
        StartRoutine(FadeFilmSound(currentCutsceneCode));
        Dialogues?.DismissSubtitles();
        if (currentCutsceneCode == "L10_3")
            Mission?.enemyController.SpawnVantrel();
        if (levelStartCutscene)
            BeginPlayAfterFilm();
        // The second cut-scene of the tower follows the first without showing the game in between.
        bool goesOn = levelEndWithCutscene || currentCutsceneCode == "L5_2";
        StartRoutine(FadeScreen(0, fadeToDark: true, goesOn ? TriggerDialogueAfterCutscene : SwitchCamerasToGameplayAfterCutscene, CutFade));
        showingCutscene = false;
        // The story does not count as time played.
        if (Mission is { } mission)
            mission.cutSceneTime += (int)(mission.Now - cutScenePlayTime);
    }

    /// <summary>The sound fades with the picture: some sounds last longer, and skipping a cut-scene cuts into its music.</summary>
    private IEnumerator<Wait> FadeFilmSound(string film)
    {
        if (AudioSources.Instance.sfxAudio.FindLast(source => source.IsPlaying && source.Clip?.Name == film) is not { } sound)
            yield break;
        for (float volume = sound.Volume; volume > 0 && sound.IsPlaying && sound.Clip?.Name == film; volume -= World.Time.Delta / CutFade)
        {
            sound.Volume = volume;
            yield return Wait.Frame;
        }
        SoundManager.Instance.StopSFX(film);
    }

    private void SwitchCamerasToGameplayAfterCutscene()
    {
        SwitchCamerasToGameplay();
        StartRoutine(FadeScreen(0, fadeToDark: false, TriggerDialogueAfterCutscene, CutFade));
    }

    private void SwitchCamerasToGameplay()
    {
        videoPlayer.Stop();
        SwitchCameras(toFilm: false);
    }

    /// <summary>Only parts of the interface with a canvas of their own are drawn over a cut-scene: black screens, subtitles, "skip".</summary>
    private void SwitchCameras(bool toFilm)
    {
        videoCamera?.Node.Active = toFilm;
        mainCamera?.Node.Active = !toFilm;
        canvas.On = !toFilm;
    }

    private void EndMissionAfterFilm()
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
        videoPlayer.Stop();
        canvas.On = true;
        mission.MissionAchieved();
    }

    /// <summary>
    /// The hero died while the last cut-scene of the mission ran or was about to: it must not win the mission, nor hide the result.
    /// </summary>
    private void BreakOffFilm()
    {
        // The screen may have been fading to black for the cut-scene.
        if (film is { IsDone: false })
            cutsceneBgFadeImage.Node.Active = false;
        film?.Stop();
        videoPlayer.Ended -= OnMovieFinished;
        (levelEndWithCutscene, showingCutscene, videoPreparing, isFilmOn) = (false, false, false, false);
        skipButton.Active = false;
        Dialogues?.DismissSubtitles();
        SwitchCamerasToGameplay();
    }

    private static void Say(int dialogue, bool ping, float delay, DialogueController.Callback? then) =>
        Dialogues?.DisplayDialogue(dialogue, ping, delay, then);

    private void LocateThescientistCutSceneFinished() => CreditStory("L5", ObjectiveType.kLocateTheProfessor2);

    private void AccessDeniedScreenAppeared() => CreditStory("L9", ObjectiveType.kDisableServers);

    private static void CreditStory(string chapter, ObjectiveType type)
    {
        if (Session.currentLevel == chapter)
            Mission?.objectiveController.UpdateObjective(type);
    }

    private static SoundSource Music(int source) => AudioSources.Instance.music[source];
}

/// <summary>How a part of the story is told.</summary>
public enum CutsceneType
{
    Video = 0,
    Photo = 1,
}
