namespace Velbrand;

/// <summary>Stands on animated objects and hands the events of their clips on to whom they concern.</summary>
public sealed class AnimationEventDispatcher : Component
{
    private static SceneLoadingAnim? Overlay => GameManager.Instance?.sceneLoadingPanel;

    public void OnLogoDoorCloseDidCompleted() => Overlay?.OnLogoDoorCloseAnimCompleted();

    public void OnLogoRotateAnimCompleted() => Overlay?.OnLogoRotateAnimDidCompleted();

    public void OnLogoDoorOpenDidCompleted() => Overlay?.OnLogoDoorOpenAnimDidCompleted();

    public void OnTransitAnimCompleted() => Node.Parent?.Destroy();

    public void OnVibrationCompleted() => Node.Get<Animator>()?.On = false;
}
