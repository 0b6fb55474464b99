namespace Velbrand.Engine.Tests;

public sealed class CipherTests
{
    private readonly Cipher cipher = new("0123456789abcdef0123456789abcdef");

    [Theory]
    [InlineData("")]
    [InlineData("{\"level\": 3, \"name\": \"Ünal\"}")]
    public void TextComesBack(string text)
    {
        Assert.True(cipher.TryDecrypt(cipher.Encrypt(text), out string? plain));
        Assert.Equal(text, plain);
    }

    [Fact]
    public void TheStoredFormIsFixed() => Assert.Equal("ypL2yCUn+LzdPOURfkFKLg==", cipher.Encrypt("level"));

    [Theory]
    [InlineData("{\"level\": 3}")]
    [InlineData("bGV2ZWw=")]
    [InlineData("ypL2yCUn+LzdPOURfkFKLw==")]
    public void ForeignTextIsTold(string text) => Assert.False(cipher.TryDecrypt(text, out _));
}
