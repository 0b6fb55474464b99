namespace Velbrand;

/// <summary>The sound of buttons. A button's template can name another sound, or none, in "sound".</summary>
internal static class TapSound
{
    private const string Usual = "sfx_button_tap";

    /// <summary>Plays the usual sound, for taps on things that are not buttons.</summary>
    public static void Play() => Play(Usual);

    public static void Play(string sound) => SoundManager.Instance.PlayUISound(sound, uiSourceIndex: 0);

    public static void Play(Button button)
    {
        if (button.Sound != "")
            Play(button.Sound ?? Usual);
    }
}
