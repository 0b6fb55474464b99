namespace Velbrand;

/// <summary>The page where the player chooses the name that others see. The name is checked for bad words before it counts.</summary>
public sealed class ProfileNameScreen : Component
{
    private const int ShortestName = 2;
    private const float TickTime = 2, StampTime = 0.08f, StampSize = 1.4f;

    /// <summary>The name that is being checked. The player may type on meanwhile.</summary>
    private string? asked;
    private bool isDone;

    public InputField nameField = null!;
    public Label namePlaceHolderText = null!;
    public Button okButton = null!;
    public Node tickMark = null!, crossMark = null!, validatingObject = null!;

    /// <summary>A name has been accepted.</summary>
    public event Action? callBack;

    private static GameManager Manager => GameManager.Instance;

    private static GameSessionHandler Player => Manager.gameSessionHandler;

    private static GameSession Session => Player.gameSession!;

    /// <summary>The key of the text that says why the last name does not count.</summary>
    private static string Refusal => Manager.owApiHandler is { IsNameUnchecked: true } ? "unableToConnect" : "TL270";

    public override void Created()
    {
        nameField.Changed.Add(() => OnValueChange(nameField));
        nameField.Ended.Add(() => OnNameFieldEdited(nameField));
    }

    /// <summary>The player can type at once; the current name is the placeholder.</summary>
    public override void Enabled()
    {
        ShowCurrentName();
        Show(null);
        Write();
    }

    private void ShowCurrentName() =>
        namePlaceHolderText.Text = Player.ProfileName is { Length: > 0 } name ? name : LocalizationManager.Instance.GetText("nameZuvek");

    public void ShowProfileScreenInLevelMapScene() => Node.Active = true;

    public void OnEditButtonActionClicked()
    {
        if (!nameField.IsFocused)
            Write();
    }

    /// <summary>Lets the player write a new name on an empty line.</summary>
    private void Write()
    {
        isDone = false;
        nameField.ReadOnly = false;
        nameField.Text = "";
        OnValueChange(nameField);
        nameField.Focus();
    }

    /// <summary>A name is one word, so the field takes no blanks. An answer about the name that stood there before no longer counts.</summary>
    public void OnValueChange(InputField field)
    {
        if (field.Text.Contains(' '))
            field.Text = field.Text.Replace(" ", "");
        (asked, okButton.Interactable) = (null, true);
        crossMark.Active = validatingObject.Active = false;
    }

    /// <summary>An empty line keeps the current name.</summary>
    public void OnNameFieldEdited(InputField field)
    {
        if (field.Text.Length > 0)
        {
            CheckForCurseWord(field.Text);
            return;
        }
        field.ReadOnly = true;
        field.Text = Session.nameEdited ? Session.GuestProfileName : "";
    }

    /// <summary>Confirms the name, and leaves when it is accepted.</summary>
    public void OnClickedOkButton()
    {
        isDone = true;
        // The tap on OK has also ended the writing, and the check may have answered already.
        if (nameField.ReadOnly && !tickMark.Active)
            Manager.uiManager.BackClick();
        else if (!nameField.ReadOnly && !crossMark.Active)
            CheckForCurseWord(nameField.Text);
    }

    public void CheckForCurseWord(string text)
    {
        // A tap on OK ends the writing before it reaches the button, so the button has to stay on.
        okButton.Interactable = !isDone;
        if (asked == text)
            return;
        asked = text;
        Show(validatingObject);
        string player = Player.userInfo!.PublicId;
        if (Manager.owApiHandler is { } server)
            server.CheckForCurseInWord(text, isRefused =>
            {
                // Somebody else may play by now.
                if (player != Player.userInfo?.PublicId)
                    return;
                if (asked == text && !Gone)
                    CurseWordCheckCompletedWithStatus(isRefused);
                else
                    AnswerLate(text, isRefused);
            });
        else
            CurseWordCheckCompletedWithStatus(false);
    }

    /// <param name="status">The name is refused.</param>
    public void CurseWordCheckCompletedWithStatus(bool status)
    {
        string name = asked ?? nameField.Text;
        (asked, okButton.Interactable) = (null, true);
        if (status)
        {
            nameField.Text = "";
            AskForName();
        }
        else if (name.Length < ShortestName)
            Show(crossMark);
        else
        {
            nameField.Text = name;
            DismissView();
            Show(tickMark);
            Later(TickTime, DisableTickMark);
        }
    }

    /// <summary>After a slow check the player is in another scene, or has opened the page again.</summary>
    private void AnswerLate(string name, bool isRefused)
    {
        if (!isRefused && name.Length >= ShortestName)
        {
            Take(name);
            if (Gone)
                return;
            ShowCurrentName();
            callBack?.Invoke();
        }
        else if (isRefused && Gone)
            TellRefusal();
        // Whoever is writing another name needs no word about this one.
        else if (isRefused && nameField is not { IsFocused: true, Text.Length: > 0 })
            AskForName();
    }

    public void DismissView()
    {
        nameField.ReadOnly = true;
        Take(nameField.Text);
        callBack?.Invoke();
    }

    /// <summary>The name counts from now on.</summary>
    private static void Take(string name)
    {
        (Session.GuestProfileName, Session.nameEdited) = (name, true);
        Player.userInfo?.profileName = name;
        Player.SaveAndUploadSession(updateToServer: true);
        // After a slow check the player is back in the hideout, which shows his name.
        foreach (HideoutFigure figure in World.Current.FindAll<HideoutFigure>())
            figure.Show();
    }

    public void DisableTickMark()
    {
        tickMark.Active = false;
        // The player may be on another screen by now.
        if (isDone && Node.IsShown)
            Manager.uiManager.BackClick();
    }

    private void AskForName()
    {
        isDone = false;
        namePlaceHolderText.Text = LocalizationManager.Instance.GetText(Refusal);
        Show(crossMark);
        if (!Node.IsShown)
            TellRefusal();
    }

    /// <summary>A name is also checked when the player leaves the page: he would take it for his new one.</summary>
    private static void TellRefusal() => AlertController.TellInMenu("uiRename", Refusal);

    /// <summary>Stamps one of the marks beside the name, or hides both.</summary>
    private void Show(Node? mark)
    {
        CancelLater(DisableTickMark);
        (tickMark.Active, crossMark.Active, validatingObject.Active) = (mark == tickMark, mark == crossMark, mark == validatingObject);
        if (mark is null || mark == validatingObject)
            return;
        mark.Scale = new(StampSize, StampSize, 1);
        mark.ScaleTo(Vector3.One, StampTime);
    }
}
