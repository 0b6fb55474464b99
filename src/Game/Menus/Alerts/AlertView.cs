namespace Velbrand;

/// <summary>The panel of an alert: heading, message and up to two buttons.</summary>
public sealed class AlertView : Component
{
    private bool isAnswered;
    private float shown;

    /// <summary>
    /// Seconds in which nobody can have read the alert. A tap or the back key is meant for what was there before, or is the second half of a slow
    /// double click.
    /// </summary>
    public float readingTime = 0.5f;

    public Label titleText = null!, messageText = null!;

    /// <summary>The buttons' texts. The object two levels above each is hidden when its button is not wanted.</summary>
    public Label leftButtonText = null!, rightButtonText = null!;

    /// <summary>The picture of the right button, and the one that it gets when it is the only button.</summary>
    public Image? buttonImage, referenceImage;
    public Node? tutorialArrow;

    /// <summary>Lies over the buttons until the alert can have been read.</summary>
    public Node? cover;

    public string title = "", mainTitle = "", alertMessage = "", leftButton = "", rightButton = "";
    public AlertType alertType;

    internal bool IsUnread => shown < readingTime;

    public override void EachFrame()
    {
        shown += World.Time.RealDelta;
        cover?.Active = IsUnread;
    }

    /// <summary>What lay over the alert has gone: until now nobody could read it.</summary>
    internal void Uncover() => shown = 0;

    public void SetData(object? data)
    {
        if (data is not Dictionary<string, object?> values)
            return;
        title = Text("title");
        alertMessage = Text("message");
        mainTitle = Text("mainTitle");
        leftButton = Text("leftButton");
        rightButton = Text("rightButton");
        if (values.TryGetValue("alertType", out object? type) && type is AlertType known)
            alertType = known;

        titleText.Text = title.ToUpperInvariant();
        // In capitals it could be another folder.
        messageText.Text = $"{alertMessage.ToUpperInvariant()}\n{Text("folder")}".TrimEnd();
        ShowButtons();

        string Text(string key) => values.TryGetValue(key, out object? value) ? value?.ToString() ?? "" : "";
    }

    public void OnRightButtonClick() => Answer(isRightButton: true);

    public void OnLeftButtonClick() => Answer(isRightButton: false);

    public void OnClickBack()
    {
    }

    public void UpdateAlertText(int value)
    {
    }

    private void ShowButtons()
    {
        if (rightButton.Length == 0)
            rightButton = LocalizationManager.Instance.Translate("Okay");
        if (leftButton.Length == 0)
            leftButton = LocalizationManager.Instance.Translate("Cancle");
        switch (alertType)
        {
            case AlertType.NormalOkCancelAlert:
                leftButtonText.Text = leftButton.ToUpperInvariant();
                rightButtonText.Text = rightButton.ToUpperInvariant();
                break;
            case AlertType.OnlyMessageAlert:
                HolderOf(leftButtonText).Active = false;
                HolderOf(rightButtonText).Active = false;
                break;
            case AlertType.NormalOkAlert:
                rightButtonText.Text = rightButton.ToUpperInvariant();
                HolderOf(leftButtonText).Active = false;
                if (buttonImage is { } face && referenceImage is { } single)
                    face.Sprite = single.Sprite;
                break;
        }
    }

    private static Node HolderOf(Label label) => label.Node.Parent!.Parent!;

    /// <summary>The panel stays until the end of the frame; a second finger must not answer the next alert.</summary>
    private void Answer(bool isRightButton)
    {
        if (isAnswered)
            return;
        isAnswered = true;
        tutorialArrow?.Active = false;
        GameManager.Instance.uiManager.alertController.Answer(isRightButton);
    }
}
