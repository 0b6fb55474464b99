using System.Buffers;
using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using System.Text;

namespace Velbrand.Server;

/// <summary>
/// Ids of players, names of their machines and chosen names: anybody who knows one can play as that player. The database stores only
/// their hashes, which is enough to find a player; since the secrets are random, they cannot be guessed from a hash.
/// </summary>
public static class Secret
{
    private const int Length = 32, PublicLength = 16, NonceBytes = 12, TagBytes = 16;
    private static readonly SearchValues<char> letters = SearchValues.Create("0123456789abcdef"), publicLetters = SearchValues.Create("0123456789ABCDEF");

    public static string New() => RandomNumberGenerator.GetHexString(Length, lowercase: true);

    public static bool IsOne([NotNullWhen(true)] string? text) => text is { Length: Length } && !text.AsSpan().ContainsAnyExcept(letters);

    /// <summary>Whether the text is a public id, which identifies a player and does not open the account.</summary>
    public static bool IsPublic([NotNullWhen(true)] string? text) =>
        text is { Length: PublicLength } && !text.AsSpan().ContainsAnyExcept(publicLetters);

    public static string Hash(string secret) => Convert.ToHexStringLower(SHA256.HashData(Encoding.ASCII.GetBytes(secret)));

    public static string PublicOf(string id) => Hash(id)[..PublicLength].ToUpperInvariant();

    /// <summary>Encrypts an id with a key.</summary>
    public static byte[] Lock(string id, string key)
    {
        byte[] nonce = RandomNumberGenerator.GetBytes(NonceBytes), tag = new byte[TagBytes], locked = new byte[Length / 2];
        using AesGcm cipher = CipherOf(key);
        cipher.Encrypt(nonce, Convert.FromHexString(id), locked, tag);
        return [.. nonce, .. tag, .. locked];
    }

    public static string Unlock(byte[] locked, string key)
    {
        byte[] id = new byte[Length / 2];
        using AesGcm cipher = CipherOf(key);
        cipher.Decrypt(locked.AsSpan(0, NonceBytes), locked.AsSpan(NonceBytes + TagBytes), locked.AsSpan(NonceBytes, TagBytes), id);
        return Convert.ToHexStringLower(id);
    }

    private static AesGcm CipherOf(string key) =>
        new(HKDF.DeriveKey(HashAlgorithmName.SHA256, Encoding.ASCII.GetBytes(key), outputLength: 32, info: "id"u8.ToArray()), TagBytes);
}
