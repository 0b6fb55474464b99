namespace Velbrand;

/// <summary>What hides the game: black screens, pictures that stay until they are tapped, and the darkness of lifts.</summary>
public sealed class Veil : HudPart
{
    private const float PictureFade = 1.5f, LiftWait = 0.25f, LiftFadeIn = 0.3f, LiftStay = 1.9f, LiftFadeOut = 0.4f;

    /// <summary>Shown in front of everything; a tap removes it.</summary>
    public Image cutsceneImage = null!;
    public Image cutsceneBgFadeImage = null!;

    /// <summary>Darkness while the hero rides a lift.</summary>
    public Image fadeBg = null!;

    /// <summary>From the moment in which a picture appears until the game is seen again.</summary>
    public bool IsPictureOn { get; private set; }

    /// <summary>
    /// Fades the black screen in or out. It is removed at the end of both, so after a fade to dark the caller shows the next thing in <paramref
    /// name="callback"/>.
    /// </summary>
    public IEnumerator<Wait> FadeScreen(float delay, bool fadeToDark, DialogueController.Callback? callback, float duration)
    {
        float from = fadeToDark ? 0 : 1;
        cutsceneImage.Node.Active = false;
        cutsceneBgFadeImage.Node.Active = true;
        cutsceneBgFadeImage.Alpha = from;
        if (delay > 0)
            yield return delay;
        for (float time = 0; time < duration; time += World.Time.Delta)
        {
            cutsceneBgFadeImage.Alpha = Maths.Mix(from, 1 - from, time / duration);
            yield return Wait.Frame;
        }
        cutsceneBgFadeImage.Node.Active = false;
        IsPictureOn = false;
        callback?.Invoke();
    }

    public void ShowPicture(string name)
    {
        (cutsceneBgFadeImage.Alpha, cutsceneImage.Alpha) = (1, 1);
        cutsceneBgFadeImage.Node.Active = cutsceneImage.Node.Active = true;
        cutsceneImage.Node.Get<Button>()?.Interactable = true;
        cutsceneImage.Sprite = World.Resources.Load<Sprite>("InGame/Cutscenes/" + name);
        IsPictureOn = true;
    }

    /// <summary>The picture was tapped.</summary>
    public void OnCutsceneSkipClicked()
    {
        cutsceneImage.Node.Get<Button>()?.Interactable = false;
        cutsceneImage.FadeTo(0, PictureFade).Ease(Ease.Linear).Then(() => StartRoutine(FadeScreen(0, fadeToDark: false, null, Films.Fade)));
    }

    /// <summary>The back key, which does what a tap does.</summary>
    internal void TapPicture()
    {
        if (cutsceneImage.Node.Get<Button>() is { Interactable: true })
            OnCutsceneSkipClicked();
    }

    /// <summary>The hero rides a lift: it gets dark, and light again.</summary>
    internal void Darken(float alpha) => ShadeLift(0, alpha, LiftFadeIn).After(LiftWait).Then(FadeOutDarkBg);

    public void FadeOutDarkBg() => ShadeLift(fadeBg.Alpha, 0, LiftFadeOut).After(LiftStay).Then(() => fadeBg.Node.Active = false);

    private Tween ShadeLift(float from, float to, float seconds) =>
        fadeBg.Node.Blend(from, to, seconds, alpha => fadeBg.Alpha = alpha).Ease(Ease.Linear).OnBegin(() => fadeBg.Node.Active = true);
}
