namespace Velbrand;

/// <summary>What every button of the menus sounds like.</summary>
internal static class TapSound
{
    public const string Name = "sfx_button_tap";

    public static void Play() => Play(Name);

    public static void Play(string sound) => SoundManager.Instance.PlayUISound(sound, uiSourceIndex: 0);
}
