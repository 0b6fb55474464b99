namespace Velbrand;

public delegate void OnSplashAnimationDidComplete();

/// <summary>The intro, then the title picture; reports when the player has seen both.</summary>
public sealed partial class SplashLoader : Component
{
    private const float FilmDelay = 0.4f;
    private const float PictureTime = 2.5f;
    private const string Film = "VBIntro";
    private const string FilmSound = "Logo";
    private const int SoundSource = 2;

    /// <summary>Shows the intro; the scene's own camera is off meanwhile.</summary>
    public Node? videoCamera;
    public Node? mainCamera;
    public Node? splashImage;
    public Label? versionText;
    public Node? rightsText;
    public Label? loadingText;

    private OnSplashAnimationDidComplete? splashAnimCallBack;
    private VideoPlayer videoPlayer = null!;
    private bool videoPreparing;
    /// <summary>Whether the intro has never been shown on this device.</summary>
    private bool isNewUser;

    /// <summary>Whether the player wants to go on: by a finger or the back key.</summary>
    private bool IsTapped => World.Touches.WentDown || World.Touches.BackWentDown;

    public override void Created()
    {
        isNewUser = !GameFiles.Persistent.Exists(SavedFiles.Catalogue);
        videoPlayer = Node.GetOrAdd<VideoPlayer>();
        videoPlayer.Camera = videoCamera?.Get<Camera>();
        ShowPicture(false);
    }

    public void InitProcess(OnSplashAnimationDidComplete callback)
    {
        splashAnimCallBack = callback;
        StartRoutine(CheckAndPlayVideo());
    }

    public void ShowIntroVideo() => StartRoutine(CheckAndPlayVideo());

    public IEnumerator<Wait> CheckAndPlayVideo()
    {
        videoPlayer.Address = GameFiles.Streaming.Resolve(Film + ".mp4");
        videoPlayer.Ended += OnMovieFinished;
        videoPlayer.Prepared += VideoPrepared;
        videoPreparing = true;
        videoPlayer.Prepare();
        yield return FilmDelay;
        ShowFilm(true);
        while (videoPreparing)
            yield return Wait.Frame;
        // Not before the film: over a black picture it would have to begin again.
        SoundManager.Instance.PlayUISound(FilmSound, SoundSource);
        videoPlayer.Play();
    }

    public void VideoPrepared()
    {
        videoPlayer.Prepared -= VideoPrepared;
        videoPreparing = false;
    }

    public void OnMovieFinished()
    {
        videoPlayer.Ended -= OnMovieFinished;
        videoPlayer.Stop();
        ShowFilm(false);
        ShowSpalshScreen();
    }

    /// <summary>The title picture with the version of the game.</summary>
    public void ShowSpalshScreen()
    {
        versionText?.Text = GameManager.Instance.currentGameVersion;
        if (rightsText?.Get<Label>() is { } rights)
            rights.Text = LocalizationManager.Instance.Translate(rights.Text);
        ShowPicture(true);
        StartRoutine(SplashDidShown());
    }

    /// <summary>Goes on whatever the answer was: a computer always lets the game keep its files.</summary>
    public void PermissionCallBack(bool permissionStatus) => ShowSpalshScreen();

    public void RemoveSplashImage()
    {
        foreach (Node? part in Picture())
            part?.Destroy();
    }

    /// <summary>A touch turns the page of the intro, and skips it for players who know it.</summary>
    public override void EachFrame()
    {
        if (!videoPlayer.IsPlaying || !IsTapped)
            return;
        if (isNewUser)
            AudioSources.Instance.uiAudio[SoundSource].GoTo(videoPlayer.Turn());
        else
            OnMovieFinished();
    }

    private IEnumerator<Wait> SplashDidShown()
    {
        yield return Wait.Frame;
        for (float time = 0; time < PictureTime && !IsTapped; time += World.Time.Delta)
            yield return Wait.Frame;
        SoundManager.Instance.Stop(FilmSound);
        splashAnimCallBack?.Invoke();
    }

    private void ShowFilm(bool isShown)
    {
        videoCamera?.Active = isShown;
        mainCamera?.Active = !isShown;
    }

    private void ShowPicture(bool isShown)
    {
        foreach (Node? part in Picture())
            part?.Active = isShown;
    }

    private Node?[] Picture() => [splashImage, versionText?.Node, rightsText, loadingText?.Node];
}

/// <summary>Keeps its object when scenes change.</summary>
public sealed class Splash : Component
{
    public override void Created() => Node.Persist();
}
