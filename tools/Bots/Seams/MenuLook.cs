namespace Velbrand.Bots;

/// <summary>What a player sees on a screen that has come to rest: its texts, its pictures, and which buttons can be pressed.</summary>
internal static class MenuLook
{
    public static string[] Of(World world) =>
    [
        .. world.FindAll<Label>().Where(static label => IsSeen(label) && label.Text.Length > 0).Select(static label => $"{label.Node.Path}: {label.Text} {label.Colour}"),
        .. world.FindAll<Image>().Where(static image => IsSeen(image) && image.Sprite is not null).Select(static image => $"{image.Node.Path}: {image.Sprite!.Name}"),
        .. world.FindAll<Button>().Where(static button => button.Node.IsShown).Select(static button => $"{button.Node.Path}: {(button.Interactable ? "on" : "off")}"),
    ];

    /// <summary>What only one of them has; null when they are the same.</summary>
    public static string? Difference(string[] before, string[] after)
    {
        string[] gone = Missing(before, after), come = Missing(after, before);
        return gone.Length + come.Length == 0 ? null : $"{Tell(gone)} became {Tell(come)}";
    }

    private static bool IsSeen(Widget widget) => widget is { On: true, Node.IsShown: true, Alpha: > 0 };

    /// <summary>Equal lines count as often as they occur.</summary>
    private static string[] Missing(string[] lines, string[] from)
    {
        List<string> left = [.. lines];
        foreach (string line in from)
            left.Remove(line);
        return [.. left];
    }

    private static string Tell(string[] lines) => lines.Length == 0 ? "nothing" : string.Join(", ", lines.Take(5));
}
