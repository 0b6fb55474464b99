namespace Velbrand;

// The long intro: a title sequence, the logo, and the hero's walk to his tailor. The launch uses the short one.
public sealed partial class SplashLoader
{
    private const string TitleFilm = "TitleAnimVideo";
    private const string Logo = "Prefabs/Ingame_Prefabs/VB_Logo_Start", Street = "Prefabs/Assets_Prefabs/Intro";
    private const float LogoDelay = 0.1f, StreetDelay = 0.5f;

    /// <summary>The logo and the walk, each created when it is first needed.</summary>
    public Node? logoAnim, introAnim;

    /// <summary>The hero in the street.</summary>
    public Animator? heroAnim;

    private Animator? streetAnimator;

    public IEnumerator<Wait> PlayTitleVideo()
    {
        yield return Wait.EndOfFrame;
        NativeHandler.OnVideoFinished += OnVideoFinishInDevice;
        GameManager.Instance.nativeHandler.PlayVideo("Native", TitleFilm, $"StreamingFiles/{TitleFilm}.mp4", showSkip: false);
    }

    public void SetStreetAnimator(Animator animator) => streetAnimator = animator;

    /// <summary>Called when the logo is complete.</summary>
    public void OnLogoStartAnimDidCompleted()
    {
        if (GameConstants.SKIP_INTRO)
            OnIntroAnimationCompleted();
        else
            StartRoutine(ShowStreet());
    }

    public void OnPlayerWalkPause() => heroAnim?.Fire("BackPose");

    public void OnPlayerWalkResume() => heroAnim?.Fire("Walk");

    public void OnPlayerBackWalk() => heroAnim?.Fire("BackWalk");

    public void OnIntroAnimationCompleted() => splashAnimCallBack?.Invoke();

    /// <summary>New players see all of it.</summary>
    public void OnSplashAnimationCompleted()
    {
        if (!isNewUser)
            OnIntroAnimationCompleted();
    }

    public override void Destroyed() => NativeHandler.OnVideoFinished -= OnVideoFinishInDevice;

    private void OnVideoFinishInDevice(string title)
    {
        NativeHandler.OnVideoFinished -= OnVideoFinishInDevice;
        if (title == TitleFilm)
            StartRoutine(ShowLogoFadeInAnimation());
    }

    private IEnumerator<Wait> ShowLogoFadeInAnimation()
    {
        yield return LogoDelay;
        if (logoAnim is null)
        {
            yield return LogoDelay;
            logoAnim = Make(Logo);
        }
        logoAnim?.Active = true;
        logoAnim?.Get<Animator>()?.Play("VB_Logo_Start");
    }

    private IEnumerator<Wait> ShowStreet()
    {
        if (introAnim is null)
        {
            yield return StreetDelay;
            introAnim = Make(Street);
        }
        introAnim?.Active = true;
        streetAnimator?.Play("SM_Street01_anim");
        logoAnim?.Get<Animator>()?.Play("VB_Logo_Open_Anim");
    }

    private Node? Make(string template) => World.Resources.Load<Template>(template)?.Build(parent: Node);
}

/// <summary>The street before the tailor's: the splash sets it going.</summary>
public sealed class StreetRefSetter : Component
{
    public override void Created()
    {
        if (Node.Get<Animator>() is { } street)
            GameManager.Instance.splashContainer?.Get<SplashLoader>()?.SetStreetAnimator(street);
    }
}

/// <summary>The hero in that street: the splash tells him when to stop and when to go in.</summary>
public sealed class ReferanceSetter : Component
{
    public override void FirstFrame() => GameManager.Instance.splashContainer?.Get<SplashLoader>()?.heroAnim = Node.Get<Animator>();
}
