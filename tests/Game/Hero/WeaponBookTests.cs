/*
 * Checks the weapon table against the content that goes with it, and how the game treats codes the
 * table does not know. The first test walks the visible armory entries and looks up texts, help,
 * pictures and bar places for each, gathering gaps in one list. The others cover unknown codes in
 * the armory, the fallback of Weapons.InHand, and the error for a misspelled key. Only the armory
 * test uses the stage's Manager.
 */
using System.Text.Json;

namespace Velbrand.Tests;

public class WeaponBookTests : IDisposable
{
    private readonly PlayerStage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>When a weapon is added, one of these is easily forgotten, and all that shows is a gap on some screen.</summary>
    [Fact]
    public void Every_weapon_has_its_names_its_help_and_its_pictures()
    {
        using JsonDocument pack = JsonTree.Open(ContentSource.Read("texts/en.json"));
        JsonElement texts = pack.RootElement.GetProperty("Texts");
        string help = ContentSource.Read("templates/Prefabs/Screens/WeaponHelp.json");
        string[] bars = [ContentSource.Read("templates/Prefabs/Interface/WeaponBar.json"), ContentSource.Read("templates/Prefabs/Interface/WeaponWheel.json")];
        // Gaps are collected rather than asserted one by one, so a single run names them all.
        List<string> missing = [];
        foreach (ArmoryModel sold in OWDataHolder.LoadDataFromResources()!.armoryInfo.Where(static weapon => weapon.visibilityState == 1))
        {
            Weapon? weapon = Weapons.Of(sold.objectCode);
            // The glasses may have the type None, but they still need a row, because the name and
            // info checks fail without one.
            Expect(weapon is { Type: not WeaponType.None } || sold.objectCode == Constants.AR_GLASSES, "row");
            Expect(weapon?.Name is { } name && texts.TryGetProperty(name, out _), "name");
            Expect(weapon?.Info is { } info && texts.TryGetProperty(info, out _), "info");
            // This is a plain text search, so the JSON must keep exactly one space after the
            // colon.
            Expect(help.Contains($"\"name\": \"{weapon?.Help}\""), "help");
            foreach (string picture in new[]
            {
                $"Sprites/blueprints/{weapon?.Plan}", $"Sprites/CollectionAnimationIcons/{weapon?.Ammo}", $"Sprites/Weapons/{sold.objectCode}_1",
                $"MainMenu/UI/Armory/WeaponIcons/{sold.objectCode}_1", $"MainMenu/UI/Armory/WeaponIcons/{sold.objectCode}_2",
            })
                Expect(IsDrawn(picture), picture);
            if (weapon is { Type: not WeaponType.None })
            {
                Expect(IsDrawn($"Sprites/icons/WeaponSelectionIcons/{sold.objectCode}_UI_1"), "picture in WeaponSelectionIcons");
                // Both files must mention the icon; a place in only one of them counts as a gap.
                Expect(Array.TrueForAll(bars, bar => bar.Contains($"\"Art/icons/bar_{sold.objectCode}\"")), "place in WeaponBar.json and WeaponWheel.json");
            }

            void Expect(bool isThere, string what)
            {
                if (!isThere)
                    missing.Add($"{sold.objectCode} {sold.objectName}: {what}");
            }
        }
        Assert.True(missing.Count == 0, string.Join('\n', missing));
    }

    [Fact]
    public void A_weapon_that_only_a_later_version_has_is_neither_sold_nor_carried()
    {
        // The table has no row for this code. The gun goes through the same steps to show that
        // known weapons stay.
        const string New = "o999";
        stage.Manager.owDataHolder.armoryInfo = [new() { objectCode = New, visibilityState = 1 }, new() { objectCode = Constants.GUN, visibilityState = 1 }];
        var owned = new ArmoryData();
        owned.UnlockArmory(New);
        owned.UnlockArmory(Constants.GUN);
        Assert.Equal([Constants.GUN], owned.GetUnlockArmoriesWeaponsCodes());
        Assert.Equal([Constants.GUN], stage.Manager.owDataHolder.GetAllVisibleArmory().Select(static weapon => weapon.objectCode));
        // The unlock itself is kept: the code is left out of the lists but does not count as
        // locked.
        Assert.False(owned.IsArmoryLocked(New));
    }

    /// <summary>
    /// InHand gives a usable weapon for any of these: an unknown code, null and the glasses all
    /// lead to the gun, while a real weapon keeps its type.
    /// </summary>
    [Theory]
    [InlineData(Constants.POISON_DART, WeaponType.PoisonDart)]
    [InlineData(Constants.AR_GLASSES, WeaponType.Gun)]
    [InlineData("o0", WeaponType.Gun)]
    [InlineData(null, WeaponType.Gun)]
    public void Whatever_is_no_weapon_counts_as_the_pistol(string? code, WeaponType type) => Assert.Equal(type, Weapons.InHand(code).Type);

    [Fact]
    public void A_wrong_word_is_named_with_its_place()
    {
        var content = new Resources();
        // The reader gets this text whatever path it asks for. The key typ is the wrong word, and
        // the message must give its JSON path and its line, counted from one.
        content.Read(static _ => """{ "o88": { "typ": "Gun" } }""");
        Assert.Contains("$.o88.typ, line 1", Assert.Throws<InvalidDataException>(() => Weapons.Read(content)).Message);
    }

    /// <summary>
    /// Takes a path without folder or ending and looks for the SVG source under pictures.
    /// </summary>
    private static bool IsDrawn(string picture) => new ContentFolder(ContentSource.Root).Has($"pictures/{picture}.svg");
}
