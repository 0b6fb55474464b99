/*
 * Pins down how AESCryptography packs bytes into text, and what it does while no key is set.
 */
namespace Velbrand.Tests;

public sealed class CryptographyTests
{
    /// <summary>
    /// The first character tells whether the number of bytes is odd: three bytes give '1' and two
    /// characters, four give '0' and two, none gives '0' alone.
    /// </summary>
    [Theory]
    [InlineData(new byte[] { 1, 2, 3 }, 3, '1')]
    [InlineData(new byte[] { 255, 0, 7, 200 }, 3, '0')]
    [InlineData(new byte[0], 1, '0')]
    public void Bytes_are_packed_two_to_a_character(byte[] bytes, int length, char mark)
    {
        string text = AESCryptography.getString(bytes);

        Assert.Equal((length, mark), (text.Length, text[0]));
        Assert.Equal(bytes, AESCryptography.getBytes(text));
    }

    [Fact]
    public void Without_a_key_nothing_is_enciphered_in_silence() =>
        Assert.Throws<InvalidOperationException>(() => AESCryptography.Encrypt("level"));

    [Fact]
    public void Without_a_key_plain_text_is_read_as_it_is() => Assert.Equal("{}", AESCryptography.Decrypt("{}"));
}
