using System.Security.Cryptography;
using System.Text;

namespace Velbrand.Engine;

/// <summary>
/// Text to Base64 of AES-256 in ECB mode with PKCS7 padding. The mode is that of the file format: it hides saved files from
/// a casual look, equal texts give equal results.
/// </summary>
public sealed class Cipher
{
    /// <summary>In bytes.</summary>
    public const int KeyLength = 32;

    private readonly byte[] key;

    public Cipher(string key)
    {
        this.key = Encoding.UTF8.GetBytes(key);
        if (this.key.Length != KeyLength)
            throw new ArgumentException($"The key needs {KeyLength} bytes, this one has {this.key.Length}");
    }

    public string Encrypt(string text) => Convert.ToBase64String(Encrypt(Encoding.UTF8.GetBytes(text)));

    /// <summary>The plain text; false when the text was not enciphered with this key.</summary>
    public bool TryDecrypt(string text, out string plain)
    {
        try
        {
            plain = Encoding.UTF8.GetString(Decrypt(Convert.FromBase64String(text)));
            return true;
        }
        catch (Exception fault) when (fault is FormatException or CryptographicException)
        {
            plain = "";
            return false;
        }
    }

    public byte[] Encrypt(byte[] bytes)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return aes.EncryptEcb(bytes, PaddingMode.PKCS7);
    }

    public byte[] Decrypt(byte[] bytes)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return aes.DecryptEcb(bytes, PaddingMode.PKCS7);
    }
}
