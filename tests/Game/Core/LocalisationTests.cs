/*
 * Covers the way from the machine's locale to a language pack, from a pack to the labels on
 * screen, and the completeness of the packs themselves. Some tests ask the running
 * LocalizationManager, which works within the world of the stage, while others read the packs as
 * files and look for missing entries.
 */
namespace Velbrand.Tests;

public sealed class LocalisationTests : IDisposable
{
    private readonly PlayerStage stage = new();

    private static LocalizationManager Texts => LocalizationManager.Instance;

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Neither the region after the underscore nor the case matters, and a language without a pack
    /// falls back to English.
    /// </summary>
    [Theory]
    [InlineData("es_mx", "es")]
    [InlineData("es_es", "es")]
    [InlineData("pt_br", "pt")]
    [InlineData("DE", "de")]
    [InlineData("zh_cn", "en")]
    [InlineData("it", "en")]
    [InlineData("", "en")]
    public void The_machine_chooses_among_the_languages_the_game_speaks(string locale, string expected) =>
        Assert.Equal(expected, LocalizationManager.PackFor(locale));

    [Fact]
    public void Texts_on_screen_follow_the_language()
    {
        Texts.LoadLanguage("en");
        Label label = new Node().Add<Label>();
        TextLocalizer localizer = label.Node.Add<TextLocalizer>();
        // Setting the ID fills the label at once, without a frame.
        localizer.TargetID = "TL10";
        Assert.Equal("PISTOL", label.Text);

        Texts.LoadLanguage("fr");
        Assert.Equal(Texts.GetText("TL10"), label.Text);
        // Shows that the text really changed, as the line before would also hold if French had
        // kept the English word.
        Assert.NotEqual("PISTOL", label.Text);

        // An unknown language leaves the current one in place.
        Texts.LoadLanguage("xx");
        Assert.Equal("fr", Texts.GetCurrentLanguage());
    }

    [Fact]
    public void A_pack_may_be_two_lists_and_its_first_text_counts()
    {
        // Keys and values belong together by position. "a" stands there twice and keeps "one", and
        // GetText gives it back in capitals.
        Texts.LoadLanguageUsingAsset("""{"Language": "Test", "Keys": ["a", "b", "a"], "Values": ["one", "two", "three"]}""", "xy");

        Assert.Equal(("ONE", "TWO", "xy"), (Texts.GetText("a"), Texts.GetText("b"), Texts.GetCurrentLanguage()));
    }

    [Fact]
    public void Weapons_have_names_and_descriptions_in_every_language()
    {
        string[] weapons = ["o59", "o88", "o61", "o89", "o90", "o92", "o93", "o198"];
        foreach (string language in new[] { "en", "es", "fr", "de", "pt", "ru", "ko", "ja" })
        {
            Texts.LoadLanguage(language);
            Assert.Equal(language, Texts.GetCurrentLanguage());
            // A name or description with "null" in it counts as missing, in capitals or not.
            Assert.DoesNotContain(weapons.Select(GameConstants.GetWeaponNameForObjectCode), name => name.Contains("null", StringComparison.OrdinalIgnoreCase));
            Assert.DoesNotContain(weapons.Select(GameConstants.GetWeaponInfoForCode), text => text.Contains("null", StringComparison.OrdinalIgnoreCase));
        }
        // These two codes have blank texts, which are not missing ones.
        Assert.Equal(" ", GameConstants.GetWeaponInfoForCode("o60"));
        Assert.Equal("", GameConstants.GetWeaponNameForObjectCode("o94"));
    }

    /// <summary>The blank before it is one at which no line ends.</summary>
    [Fact]
    public void A_French_question_mark_never_begins_a_line() => Assert.DoesNotMatch("« | [?!:;»]", ContentSource.Read("texts/fr.json"));

    [Theory]
    [InlineData("de")]
    [InlineData("es")]
    [InlineData("fr")]
    [InlineData("ja")]
    [InlineData("ko")]
    [InlineData("pt")]
    [InlineData("ru")]
    public void Chapters_objectives_weapons_and_quests_are_translated(string language)
    {
        OWDataHolder data = OWDataHolder.LoadDataFromResources()!;
        LevelModel[] chapters = [.. data.episodes[0].AllLevels];
        // Descriptions of chapters are cut at '#' because each piece is looked up by itself: "A#B"
        // needs an entry for "A" and one for "B".
        IEnumerable<string> shown =
        [
            .. chapters.SelectMany(static chapter => chapter.objectDescription.Split('#').Append(chapter.objectName)),
            .. chapters.SelectMany(static chapter => chapter.AllObjectives).SelectMany(static objective => new[] { objective.name, objective.description }),
            .. data.GetAllVisibleArmory().Where(static weapon => weapon.objectCode is not "o60" and not "o242").Select(static weapon => weapon.objectDescription),
            .. data.questsInfo.Select(static quest => quest.questDescription),
            .. Enumerable.Range(1, 3).SelectMany(static house => JsonRecord.Parse(ContentSource.Read($"levels/Raid{house}.json")).Records("objectives"))
                .Select(static objective => objective.Text("text")),
        ];
        // Here the shown text itself is the key, so changing a word in the data asks for a new key
        // in each of these packs.
        JsonRecord known = JsonRecord.Parse(ContentSource.Read($"texts/{language}.json")).Record("Sentences");

        // Cutting can leave empty pieces, which need no translation.
        Assert.DoesNotContain(shown, text => text.Length > 0 && !known.Has(text));
    }
}
