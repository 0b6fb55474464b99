namespace Velbrand;

/// <summary>
/// Saved documents in the player's folder: plain JSON, or enciphered where the build says so. A plain one is known by a word
/// that it always contains.
/// </summary>
internal static class SavedText
{
    /// <summary>
    /// The JSON of a saved document. When the file is damaged it is set aside and its last good copy read; null when there
    /// is nothing to read.
    /// </summary>
    public static string? Read(string path, string plainWord)
    {
        string? text = GameFiles.Persistent.ReadSaved(path, stored => JsonRecord.IsSound(Plain(stored, plainWord)));
        return text is null ? null : Plain(text, plainWord);
    }

    public static bool IsWhole(string path, string plainWord) =>
        GameFiles.Persistent.IsWhole(path, stored => JsonRecord.IsSound(Plain(stored, plainWord)));

    public static void Write(string path, string json) => GameFiles.Persistent.WriteText(path, Stored(json));

    private static string Stored(string json)
    {
        if (!GameConstants.FILE_ENCRYPTION_ENABLED)
            return json;
        if (AESCryptography.HasKey)
            return AESCryptography.Encrypt(json);
        // A readable save is better than none.
        Log.Write("There is no key for enciphered saves: they stay plain text");
        return json;
    }

    private static string Plain(string text, string plainWord) =>
        GameConstants.FILE_ENCRYPTION_ENABLED && !text.Contains(plainWord, StringComparison.Ordinal) ? AESCryptography.Decrypt(text) : text;
}
