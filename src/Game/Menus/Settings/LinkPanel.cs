using System.Security.Cryptography;
using System.Text;

namespace Velbrand;

/// <summary>A name and a code that the player chooses. Entered on another machine too, they bring his progress there.</summary>
public sealed class LinkPanel : Component
{
    private const int ShortestName = 3, ShortestCode = 8;

    /// <summary>Rounds of hashing, which make it slow to guess a code.</summary>
    private const int Rounds = 300_000;

    public InputField owner = null!, code = null!;
    public Button connect = null!;

    /// <summary>Tells whoever finds the game of a visitor how his own one comes back.</summary>
    public Node wayBack = null!;

    private string id = "";
    private bool isEasy, isRefused;

    private static GameManager Manager => GameManager.Instance;

    private static LocalizationManager Texts => LocalizationManager.Instance;

    /// <summary>The id made of name and code, of which the server learns neither.</summary>
    public static string IdOf(string name, string code) => Convert.ToHexStringLower(Rfc2898DeriveBytes.Pbkdf2(code.Trim(),
        Encoding.UTF8.GetBytes($"velbrand {Invariant.Lower(name.Trim())}"), Rounds, HashAlgorithmName.SHA256, 16));

    public override void Enabled() => wayBack.Active = Manager.gameSessionHandler.userInfo is { owUDIDBackUP.Length: > 0 };

    public void Connect()
    {
        if (owner.Text.Trim().Length < ShortestName || code.Text.Trim().Length < ShortestCode)
        {
            Tell("linkTooShort");
            return;
        }
        Show(isWaiting: true);
        isRefused = false;
        (id, isEasy) = (IdOf(owner.Text, code.Text), EasyCode.IsOne(owner.Text, code.Text));
        SessionSyncHandler sync = Manager.sessionSyncHandler = Manager.AddComponent<SessionSyncHandler>();
        sync.MayReplace = Ask;
        sync.IsForEarlierPlayer = AskForEarlierPlayer;
        sync.IsForNewPlayer = AskWhose;
        sync.MayBeNew = IsHardToGuess;
        sync.CheckForSessionSyncOptions(id, Finish);
    }

    /// <summary>Leaving the page cancels the replacement.</summary>
    public override void Disabled()
    {
        if (!connect.Interactable)
            Manager.sessionSyncHandler?.Drop();
    }

    /// <summary>The time limit is the same however many requests are needed.</summary>
    private void GiveUp()
    {
        Manager.sessionSyncHandler?.Drop();
        Finish(false);
    }

    private void Show(bool isWaiting)
    {
        CancelLater(GiveUp);
        if (isWaiting)
            Later(GameConstants.REQUEST_TIMEOUT, GiveUp);
        connect.Interactable = !isWaiting;
        connect.Node.GetBelow<Label>()?.Text = Texts.GetText(isWaiting ? "uiLoading" : "uiLinkConnect");
    }

    /// <summary>Only a new name needs a better code: those chosen before go on working.</summary>
    private bool IsHardToGuess()
    {
        isRefused = isEasy;
        if (isEasy && !Gone)
            Tell("linkEasyCode");
        return !isEasy;
    }

    /// <summary>If the player has left the page meanwhile, nothing is replaced.</summary>
    private void Ask(string name, Action<bool> answer)
    {
        if (Gone)
        {
            answer(false);
            return;
        }
        // Reading the question has no time limit.
        CancelLater(GiveUp);
        AlertController alerts = Manager.uiManager.AlertControllerInstance;
        alerts.Ask(Texts.GetText("uiLink"), TellOfFound("linkReplace", name), Texts.GetText("cancel"), Texts.GetText("continue"), Answered, AlertController.Warning);
        alerts.LetBackKeyAnswer();

        void Answered(bool isRightButton, bool isBack)
        {
            isRefused = !isRightButton || isBack;
            if (!isRefused && !Gone)
                Show(isWaiting: true);
            answer(!isRefused);
        }
    }

    /// <summary>Whoever chose name and code on a new computer first has to see that its beginner would replace him.</summary>
    private static string TellOfFound(string text, string name)
    {
        SessionSyncHandler found = Manager.sessionSyncHandler!;
        string level = $"{Texts.GetText("level")} {Invariant.Text(found.FoundLevel)}";
        if (found.FoundWon is { } won)
            level = $"{CampaignLevels.NameOfNext(won)}, {level}";
        return Texts.GetText(text).Replace("#", $"{name} ({level})");
    }

    /// <summary>The owner of the computer may want his game back from a visitor.</summary>
    private void AskForEarlierPlayer(string name, Action<bool> answer) => Choose(TellOfFound("linkEarlier", name), "no", "yes", answer);

    /// <summary>Somebody else may want a game of his own, or the player has forgotten his code.</summary>
    private void AskWhose(Action<bool> answer) => Choose(Texts.GetText("linkAnew"), "linkMyGame", "linkNewGame", answer);

    /// <summary>Neither answer is the safer one. The back key changes nothing.</summary>
    private void Choose(string question, string left, string right, Action<bool> answer)
    {
        if (Gone)
            return;
        CancelLater(GiveUp);
        AlertController alerts = Manager.uiManager.AlertControllerInstance;
        alerts.Ask(Texts.GetText("uiLink"), question, Texts.GetText(left), Texts.GetText(right), Answered, AlertController.Choice);
        alerts.LetBackKeyAnswer();

        void Answered(bool isRight, bool isBack)
        {
            isRefused = isBack || Gone;
            if (isRefused)
            {
                GiveUp();
                return;
            }
            Show(isWaiting: true);
            answer(isRight);
        }
    }

    private void Finish(bool newSessionDownloaded)
    {
        Manager.gameCenterManager.AuthenticateUser(null);
        if (newSessionDownloaded)
        {
            Manager.ReloadGame();
            return;
        }
        if (Gone)
            return;
        Show(isWaiting: false);
        if (!isRefused)
            Tell(Manager.gameSessionHandler.userInfo?.thirdPartyUDId == id ? "linkDone" : "tryAgainLater");
    }

    private static void Tell(string message) =>
        Manager.uiManager.AlertControllerInstance.Tell("uiLink", message);
}
