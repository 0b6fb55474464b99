namespace Velbrand;

/// <summary>
/// Objects, screens and scenes that documents describe: "Prefabs/Panels/Alerts/AlertPanel" lies in "templates/Panels/Alerts/AlertPanel.json",
/// the scene "MainMenu" in "scenes/MainMenu.json".
/// </summary>
public static class Templates
{
    private const string Root = "Prefabs/";

    public static void AddTo(World world, ContentFolder content)
    {
        world.Resources.Read(path => path.StartsWith(Root, StringComparison.OrdinalIgnoreCase)
            ? Read(content, $"templates/{path[Root.Length..]}.json") : null);
        world.Scenes.Source = name => Read(content, $"scenes/{name}.json");
    }

    private static Blueprint? Read(ContentFolder content, string file) =>
        content.Has(file) ? Blueprint.Parse(file, content.ReadText(file)) : null;
}
