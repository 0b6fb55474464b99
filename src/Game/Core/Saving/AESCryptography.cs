using System.Text;

namespace Velbrand;

/// <summary>The cipher of the saved files. Its key is a setting: VELBRAND_SAVE_KEY, 32 characters.</summary>
public static class AESCryptography
{
    private static Cipher? cipher;

    private static string Key => Environment.GetEnvironmentVariable("VELBRAND_SAVE_KEY") ?? "";

    private static Cipher Cipher => cipher ??= HasKey
        ? new Cipher(Key)
        : throw new InvalidOperationException("Enciphered saves need a key: set VELBRAND_SAVE_KEY to 32 characters");

    public static bool HasKey => Encoding.UTF8.GetByteCount(Key) == Cipher.KeyLength;

    public static string Encrypt(string text) => Cipher.Encrypt(text);

    /// <summary>The plain text; the input itself when it was not enciphered with this key, or there is none.</summary>
    public static string Decrypt(string text) => HasKey && Cipher.TryDecrypt(text, out string? plain) ? plain : text;

    public static byte[] AES_Encrypt(byte[] bytes) => Cipher.Encrypt(bytes);

    public static byte[] AES_Decrypt(byte[] bytes) => Cipher.Decrypt(bytes);

    public static string DecryptFromFile(string path) => Encoding.UTF8.GetString(AES_Decrypt(GameFiles.Persistent.ReadBytes(path)));

    /// <summary>Packs bytes two to a character behind a mark that tells whether their number is odd.</summary>
    public static string getString(byte[] bytes)
    {
        char[] text = new char[bytes.Length / 2 + bytes.Length % 2 + 1];
        text[0] = bytes.Length % 2 == 0 ? '0' : '1';
        for (int i = 0; i < bytes.Length; i++)
            text[1 + i / 2] |= (char)(bytes[i] << (i % 2 * 8));
        return new string(text);
    }

    public static byte[] getBytes(string text)
    {
        byte[] bytes = new byte[2 * text.Length - (text[0] == '0' ? 2 : 3)];
        for (int i = 0; i < bytes.Length; i++)
            bytes[i] = (byte)(text[1 + i / 2] >> (i % 2 * 8));
        return bytes;
    }
}
