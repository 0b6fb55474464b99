/*
 * Checks that LocaleOf drops encoding, variant and script, joins language and country in lower
 * case, and turns the C and POSIX locales into English.
 */
namespace Velbrand.Engine.Tests;

public sealed class DeviceTests
{
    [Theory]
    [InlineData("de_DE.UTF-8", "de_de")]
    [InlineData("ca_ES.UTF-8@valencia", "ca_es")]
    [InlineData("zh-Hant-TW", "zh_tw")]
    [InlineData("ja", "ja")]
    [InlineData("C.UTF-8", "en")]
    [InlineData("POSIX", "en")]
    [InlineData("", "")]
    public void Language_and_country_are_read_as_each_system_writes_them(string name, string expected) =>
        Assert.Equal(expected, Device.LocaleOf(name));
}
