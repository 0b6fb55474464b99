namespace Velbrand;

public static partial class Utility
{
    /// <summary>A picture from one of the player's files; null when it is missing or unreadable.</summary>
    public static Sprite? GetSpriteFromPath(string path) => GameFiles.Persistent.Exists(path)
        ? LooseSprite.Read(GameFiles.Persistent.ReadBytes(path), Path.GetFileNameWithoutExtension(path), new Vector2(-0.5f, 5), 100)
        : null;
}
