namespace Velbrand;

/// <summary>Small things that every part of the game needs.</summary>
public static partial class Utility
{
    /// <summary>
    /// A folder of the player's files, made when it is missing; the root without an argument. Write below it with
    /// <see cref="GameFiles.Persistent"/>.
    /// </summary>
    public static string DataPathWithDirectory(string? folder = null)
    {
        string path = string.IsNullOrEmpty(folder) ? GameFiles.Persistent.Root : GameFiles.Persistent.Root + "/" + folder;
        GameFiles.Persistent.CreateFolder(path);
        return path;
    }

    /// <summary>Without a server the game needs the master data of an earlier launch.</summary>
    public static bool CanPlayOffline() => GameFiles.Persistent.Exists(SavedFiles.Catalogue);
}
