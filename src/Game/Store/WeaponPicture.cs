namespace Velbrand;

/// <summary>The pictures of weapons in stores and briefs.</summary>
internal static class WeaponPicture
{
    private const string Folder = "MainMenu/UI/Armory/WeaponIcons/";

    public static Sprite? Of(string code) => World.Current.Resources.Load<Sprite>($"{Folder}{code}_1");

    /// <summary>The light version, for lists and reports.</summary>
    public static Sprite? LightOf(string code) => World.Current.Resources.Load<Sprite>($"{Folder}{code}_2");
}
