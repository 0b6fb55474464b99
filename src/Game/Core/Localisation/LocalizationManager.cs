namespace Velbrand;

/// <summary>The game's texts by key, in the player's language and in capitals.</summary>
public sealed class LocalizationManager
{
    private const string NotLoaded = "None";
    private const string Missing = "-Null-";
    private const string NotFound = "*****LOCALIZATION KEY NOT FOUND ******";

    [ThreadStatic] private static LocalizationManager? m_Instance;

    private readonly World world = World.Current;
    private readonly Dictionary<string, string> m_LanguagePack = [];
    private readonly Dictionary<string, string> sentences = [];
    private readonly List<ILocalizable> m_pszListeners = [];
    private string m_eCurrentLanguage = NotLoaded;

    private LocalizationManager()
    {
    }

    public static LocalizationManager Instance
    {
        get
        {
            if (!ReferenceEquals(m_Instance?.world, World.Current))
                m_Instance = new LocalizationManager();
            return m_Instance!;
        }
    }

    /// <summary>The code of the loaded language, "None" before the first one.</summary>
    public string GetCurrentLanguage() => m_eCurrentLanguage;

    public string GetText(string key)
    {
        if (m_LanguagePack.TryGetValue(key, out string? text))
            return text;
        Log.Write(NotFound);
        Log.Write($"Key :{key}");
        Log.Write(NotFound);
        return m_eCurrentLanguage == GameConstants.ENGLISH ? Invariant.Upper(Missing) : Missing;
    }

    /// <summary>
    /// Translates an English text, such as a name or description of the master data. A text that the language pack does not contain
    /// stays English.
    /// </summary>
    public string Translate(string text) => Invariant.Upper(TranslateAsWritten(text));

    /// <summary>For texts outside the game's window, where capitals would shout.</summary>
    internal string TranslateAsWritten(string text) => sentences.GetValueOrDefault(text, text);

    /// <summary>Loads a language and refreshes all texts on screen. Without a pack for it the old one stays.</summary>
    public void LoadLanguage(string newLanguage)
    {
        string path = $"{GameConstants.LOCALIZATION_REFINED_FILES_PATH}/{newLanguage}";
        if (world.Resources.Load<string>(path) is not { } document)
        {
            Log.Write($"There is no language pack \"{path}\"");
            return;
        }
        LoadLanguageUsingAsset(document, newLanguage);
    }

    public void LoadLanguageUsingAsset(string newLanguageAsset, string newLanguageVal)
    {
        if (newLanguageVal == m_eCurrentLanguage)
            return;
        var pack = JsonRecord.Parse(newLanguageAsset);
        m_LanguagePack.Clear();
        // When a key occurs twice, the first text counts.
        foreach ((string key, string text) in ((LanguageData)pack).Pairs)
            m_LanguagePack.TryAdd(key, Invariant.Upper(text));
        sentences.Clear();
        JsonRecord translated = pack.Record("Sentences");
        foreach (string text in translated.Keys)
            sentences.Add(text, translated.Text(text));
        m_eCurrentLanguage = newLanguageVal;
        foreach (ILocalizable listener in m_pszListeners.ToArray())
            listener.Refresh();
    }

    /// <summary>Loads the language of the machine, or English when the game is not translated into it.</summary>
    public void LoadUsingSystemLanguage()
    {
        string language = GameConstants.LANGUAGE_SWITCH ? UserInfo.LoadFromFile().currentLanguage : Device.Locale;
        LoadLanguage(PackFor(language));
    }

    public void Subscribe(ILocalizable listener)
    {
        if (!m_pszListeners.Contains(listener))
            m_pszListeners.Add(listener);
    }

    public void UnSubscribe(ILocalizable listener) => m_pszListeners.Remove(listener);

    /// <summary>The pack for a locale such as "es_mx" or a bare language.</summary>
    internal static string PackFor(string? locale) => locale is { Length: >= 2 } ? Invariant.Lower(locale[..2]) switch
    {
        "es" or "sp" => GameConstants.SPANISH,
        "fr" => GameConstants.FRENCH,
        "de" or "ge" => GameConstants.GERMAN,
        "pt" or "po" or "br" => GameConstants.PORTUGUES,
        "ru" => GameConstants.RUSSIAN,
        "ko" => GameConstants.KOREAN,
        "ja" => GameConstants.JAPANESE,
        _ => GameConstants.ENGLISH,
    } : GameConstants.ENGLISH;
}

/// <summary>Shows something that changes with the language.</summary>
public interface ILocalizable
{
    void Refresh();
}
