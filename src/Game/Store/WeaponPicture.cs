namespace Velbrand;

/// <summary>Weapons as the stores and briefs show them.</summary>
internal static class WeaponPicture
{
    private const string Folder = "MainMenu/UI/Armory/WeaponIcons/";

    public static Sprite? Of(string code) => World.Current.Resources.Load<Sprite>($"{Folder}{code}_1");

    /// <summary>The light version, as lists and reports have it.</summary>
    public static Sprite? LightOf(string code) => World.Current.Resources.Load<Sprite>($"{Folder}{code}_2");
}
