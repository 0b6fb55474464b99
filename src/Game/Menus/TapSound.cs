namespace Velbrand;

/// <summary>What buttons sound like. Each one is heard by itself; its template names another sound, or none, in "sound".</summary>
internal static class TapSound
{
    private const string Usual = "sfx_button_tap";

    /// <summary>For what is tapped without a button.</summary>
    public static void Play() => Play(Usual);

    public static void Play(string sound) => SoundManager.Instance.PlayUISound(sound, uiSourceIndex: 0);

    public static void Play(Button button)
    {
        if (button.Sound != "")
            Play(button.Sound ?? Usual);
    }
}
