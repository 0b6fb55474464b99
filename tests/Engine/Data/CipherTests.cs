/*
 * Checks that Cipher gives back its own text and reports any other input by returning false.
 */
namespace Velbrand.Engine.Tests;

public sealed class CipherTests
{
    private readonly Cipher cipher = new("0123456789abcdef0123456789abcdef");

    [Theory]
    [InlineData("")]
    [InlineData("{\"level\": 3, \"name\": \"Ünal\"}")]
    public void Text_comes_back(string text)
    {
        Assert.True(cipher.TryDecrypt(cipher.Encrypt(text), out string? plain));
        Assert.Equal(text, plain);
    }

    /// <summary>
    /// Files already stored must stay readable, so the same text and key must keep giving this
    /// result.
    /// </summary>
    [Fact]
    public void The_stored_form_is_fixed() => Assert.Equal("ypL2yCUn+LzdPOURfkFKLg==", cipher.Encrypt("level"));

    [Theory]
    [InlineData("{\"level\": 3}")]
    [InlineData("bGV2ZWw=")]
    [InlineData("ypL2yCUn+LzdPOURfkFKLw==")]
    public void Foreign_text_is_reported(string text) => Assert.False(cipher.TryDecrypt(text, out _));
}
