/*
 * Passes clip events on to the loading overlay, the splash and the tailor shop, or acts on nodes
 * itself where no receiver is needed. The receivers are looked up anew at each event, so nothing
 * here has to be refreshed when a scene changes. A receiver that is absent is skipped, and the
 * walk and intro events go to both splash and shop, whichever of them exists.
 */
namespace Velbrand;

/// <summary>Forwards the clip events of an animated object to the components that handle them.</summary>
public sealed class AnimationEventDispatcher : Component
{
    private static SceneLoadingAnim? Overlay => GameManager.Instance?.sceneLoadingPanel;

    private static SplashLoader? Splash => GameManager.Instance?.splashContainer?.Get<SplashLoader>();

    private TailorShopAnim? TailorShop => World.Find("TailorShopAnim")?.Get<TailorShopAnim>();

    public void OnLogoDoorCloseDidCompleted() => Overlay?.OnLogoDoorCloseAnimCompleted();

    public void OnLogoRotateAnimCompleted() => Overlay?.OnLogoRotateAnimDidCompleted();

    public void OnLogoDoorOpenDidCompleted() => Overlay?.OnLogoDoorOpenAnimDidCompleted();

    public void OnLogoStartAnimDidCompleted() => Splash?.OnLogoStartAnimDidCompleted();

    public void OnSplashAnimationCompleted() => Splash?.OnSplashAnimationCompleted();

    public void OnPlayerWalkPause()
    {
        Splash?.OnPlayerWalkPause();
        TailorShop?.OnPlayerWalkPause();
    }

    public void OnPlayerWalkResume()
    {
        Splash?.OnPlayerWalkResume();
        TailorShop?.OnPlayerWalkResume();
    }

    public void OnPlayerBackWalk()
    {
        Splash?.OnPlayerBackWalk();
        TailorShop?.OnPlayerBackWalk();
    }

    public void OnIntroAnimationCompleted()
    {
        Splash?.OnIntroAnimationCompleted();
        TailorShop?.OnIntroAnimationCompleted();
    }

    public void OnTransitAnimCompleted() => Node.Parent?.Destroy();

    public void OnVibrationCompleted() => Node.Get<Animator>()?.On = false;

    /// <summary>The helicopter has flown in: the one that fights takes its place.</summary>
    public void OnChopperEntryCompleted()
    {
        // Both the entry helicopter and its fighting counterpart must be found before anything is
        // switched, otherwise the entry one stays visible.
        if (World.Find("CMP_ChopperEntry") is not { } entry || entry.Get<Chopper>() is not { chopperInstance: { } fighting })
            return;
        entry.Active = false;
        fighting.Active = true;
        if (fighting.Get<Chopper>() is not { } chopper)
            return;
        LevelManager.Instance?.NoteChange(chopper);
        // If the glasses view is on at this moment, the new helicopter appears but does not update
        // yet.
        chopper.canUpdate = !GlassesView.IsOn;
    }
}
