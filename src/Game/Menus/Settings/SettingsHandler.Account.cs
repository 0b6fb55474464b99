namespace Velbrand;

// Language, support, and the end of an account.
public sealed partial class SettingsHandler
{
    private static readonly string[] languages =
    [
        GameConstants.ENGLISH, GameConstants.FRENCH, GameConstants.ITALIAN, GameConstants.GERMAN, GameConstants.SPANISH, GameConstants.RUSSIAN,
        GameConstants.PORTUGUES, GameConstants.CHINESE, GameConstants.KOREAN, GameConstants.JAPANESE, GameConstants.TURKISH,
    ];

    /// <summary>The languages in their own words.</summary>
    private static readonly string[] languageNames =
    [
        "English", "Français", "Italiano", "Deutsch", "Español", "Русский", "Português", "中文", "한국어", "日本語", "Türkçe",
    ];

    public int languageIndex = -1;
    public Button? languageButton;
    public Label? languageText;

    /// <summary>The arrow that shows that the button opens a list.</summary>
    public Node? languageArrow;
    public Node? languagepanel;
    public string emailID = "", subjectString = "";
    public InputField? email, subject;
    public Button? sendButton;
    public Node? validatingObject;

    /// <summary>Opens the page for moving progress to another machine. Hidden without a server.</summary>
    public Node? linkButton;

    /// <summary>Hidden where no message can be delivered.</summary>
    public Node? supportButton;

    /// <summary>Shows whether usage data is sent to the makers of the game.</summary>
    public Label? usageData;

    private static AlertController Alerts => Manager.uiManager.AlertControllerInstance;

    /// <summary>Where the game follows the device there is nothing to choose.</summary>
    private void ShowLanguage()
    {
        int current = Array.IndexOf(languages, LocalizationManager.Instance.GetCurrentLanguage());
        languageText?.Text = Invariant.Upper(languageNames[Math.Max(current, 0)]);
        languageButton?.Interactable = GameConstants.LANGUAGE_SWITCH;
        languageButton?.Node.Get<Image>()?.On = GameConstants.LANGUAGE_SWITCH;
        languageArrow?.Active = GameConstants.LANGUAGE_SWITCH;
    }

    public void enableLanguagePanel() => languagepanel?.Active = true;

    public void dismissLanguagePanel() => languagepanel?.Active = false;

    /// <param name="index">Its place in the list, from 1; any other means English.</param>
    public void LanguageButtonClick(int index)
    {
        languageIndex = index;
        LocalizationManager texts = LocalizationManager.Instance;
        Alerts.Ask(texts.Translate("RELOAD GAME"), texts.Translate("DO YOU WANT TO RELOAD THE GAME WITH SELECTED LANGUAGE?"),
            texts.Translate("CANCEL"), texts.Translate("OK"), ConfirmLanguageSwitch);
    }

    public void ConfirmLanguageSwitch(bool isYes, bool isBack)
    {
        if (!isYes)
            return;
        Preferences.Player.Set("LanguageSwitched", 1);
        string code = languageIndex >= 1 && languageIndex <= languages.Length ? languages[languageIndex - 1] : GameConstants.ENGLISH;
        Change(user => user.currentLanguage = code);
        Player.SaveAndUploadSession(updateToServer: false);
        LocalizationManager.Instance.LoadUsingSystemLanguage();
        Manager.ReloadGame();
    }

    /// <summary>Without a server the player's mail program opens; whoever has none is told the address.</summary>
    public void HelpandSupportButtonClick()
    {
        if (OWApiHandler.HasServer)
            Manager.uiManager.CreateScreen("SupportPanel", popPreviousScreen: false);
        else if (!Device.WriteMail(GameConstants.SUPPORT_MAIL, $"Velbrand {Device.AppVersion}"))
        {
            LocalizationManager texts = LocalizationManager.Instance;
            Alerts.ShowCommonAlert(texts.GetText("uiSupport"), GameConstants.SUPPORT_MAIL, rightButton: texts.GetText("okay"));
        }
    }

    public void CreditsButtonClick()
    {
        if (Menu is { ShowingHMUnlockPopup: true })
            return;
        Manager.uiManager.CreateScreen("CreditsPanel", popPreviousScreen: false);
    }

    public void SupportCloseButtonAction() => GoBack();

    public void CreditsCloseButtonAction() => GoBack();

    public void PrivacyPolicyButtonClick() => OpenPage("/privacyPolicy.html", "PrivacyPanel");

    public void TermsofServiceButtonClick() => OpenPage("/termsOfServices.html", "TermsPanel");

    public void OnEmailFieldEdited(string text)
    {
        if (IsAddress(text))
        {
            Note(text, ref emailID);
            return;
        }
        emailID = "";
        email?.Text = "";
        if (text.Length > 0)
            Tell("enterEmailId");
    }

    public void OnSubjectFieldEdited(string text) => Note(text, ref subjectString);

    /// <summary>The fields report that they were edited; their texts are read here.</summary>
    public void EmailEnded() => OnEmailFieldEdited(email?.Text ?? "");

    public void SubjectEnded() => OnSubjectFieldEdited(subject?.Text ?? "");

    public void SupportSendButtonAction()
    {
        if (emailID.Length == 0)
            Tell("enterEmailId");
        else if (string.IsNullOrWhiteSpace(subjectString))
            Tell("enterMessage");
        else if (Manager.owApiHandler is { } server)
        {
            server.SendSupportMail(emailID, "", subjectString, arrived =>
            {
                sendButton?.Interactable = true;
                AlertController.TellInMenu("alert", arrived ? "messageReceived" : "tryAgainLater");
            });
            // A slow server answers only after many seconds.
            sendButton?.Interactable = !server.IsLetterUnderWay;
        }
    }

    public void ResetGame()
    {
        LocalizationManager texts = LocalizationManager.Instance;
        Alerts.Ask(texts.GetText("uiDelete"), texts.Translate("Are you sure you want to delete your account? This removes all your "
            + "information from the server's database, including your current game progress."), texts.GetText("cancel"), texts.Translate("Delete"),
            AlertDismissed, AlertController.Warning);
    }

    public void DeleteAccountData() => ResetGame();

    /// <summary>Asks first: one tap must not delete a game.</summary>
    public void DeletGame() => ResetGame();

    public void AlertDismissed(bool isYes, bool isBack)
    {
        if (!isYes)
            return;
        validatingObject?.Active = true;
        Manager.ResetGame();
    }

    public void UsageDataButtonClick()
    {
        OWAnalytics.IsAllowed = !OWAnalytics.IsAllowed;
        ShowUsageData();
    }

    private void ShowUsageData()
    {
        usageData?.Node.Active = OWApiHandler.HasServer;
        usageData?.Text = LocalizationManager.Instance.GetText(OWAnalytics.IsAllowed ? "usageDataOn" : "usageDataOff");
    }

    public void SocialLoginButtonClick()
    {
    }

    public void LinkDeviceButtonClick() => Manager.uiManager.CreateScreen("LinkPanel", IsLoadFromResources: true, popPreviousScreen: false);

    /// <summary>Whether the text looks like an e-mail address: something, an at sign, and a name with a dot in it.</summary>
    internal static bool IsAddress(string text) =>
        text.Split('@') is [{ Length: > 0 }, { Length: >= 3 } domain] && domain.Split('.') is [{ Length: > 0 }, { Length: >= 2 }, ..];

    /// <summary>Whoever has changed something can send that too, while his first letter is still under way.</summary>
    private void Note(string text, ref string noted)
    {
        if (text != noted)
            sendButton?.Interactable = true;
        noted = text;
    }

    private static void Tell(string message) => Alerts.Tell("alert", message);

    private static void GoBack() => Manager.uiManager.BackClick();

    /// <summary>The maker's own page, or the one that comes with the game.</summary>
    private void OpenPage(string page, string screen)
    {
        if (Menu is { ShowingHMUnlockPopup: true })
            return;
        if (!GameConstants.ORRINWELL_URL.StartsWith("https", StringComparison.Ordinal) || !Device.OpenPage(GameConstants.ORRINWELL_URL + page))
            Manager.uiManager.CreateScreen(screen, popPreviousScreen: false);
    }
}
