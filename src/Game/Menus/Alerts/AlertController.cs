namespace Velbrand;

/// <summary>Shows alerts one at a time, in the order in which they were asked for, above everything else.</summary>
public sealed class AlertController
{
    /// <summary>The panel for a question whose yes cannot be taken back.</summary>
    public const string Warning = "WarningPanel";

    /// <summary>The panel for a question to which neither answer can be taken back.</summary>
    public const string Choice = "ChoicePanel";

    /// <summary>The panel for what comes unasked and is told once, or whose answer costs something.</summary>
    public const string Notice = "NoticePanel";

    private const string Templates = "Prefabs/Panels/Alerts/", Usual = "AlertPanel";

    /// <summary>The alert asked for last, which takes new listeners, and the one that is being answered.</summary>
    private AlertQueueClass? latest, answering;

    /// <summary>Alerts of the menus that the player had not answered when his mission began. They wait for his return.</summary>
    private readonly Queue<AlertQueueClass> waiting = [];

    /// <summary>The alerts in their order; the first one is on screen.</summary>
    public Queue<AlertQueueClass> AlertQueue = new();

    /// <summary>The object of the alert on screen; null as soon as it is destroyed.</summary>
    public Node? CurrentAlert
    {
        get => field is { Gone: false } ? field : null;
        private set;
    }

    public AlertQueueClass? CurrentAlertInfo;

    /// <summary>An alert was taken away.</summary>
    public event Action? AlertDestroy;

    /// <summary>
    /// The answer: whether the right button was pressed, and whether it was the back key. A handler belongs to the alert shown last:
    /// it is called once, or never if that alert closes without an answer. <see cref="Ask"/> shows an alert and adds its handler.
    /// </summary>
    public event Action<bool, bool> AlertDismissAction
    {
        add
        {
            if (latest is not null)
                latest.Answered += value;
        }
        remove
        {
            // The handler of this answer may wait for a later alert too.
            AlertQueueClass? from = answering ?? latest;
            if (from is not null)
                from.Answered -= value;
        }
    }

    public Node? ParentObj =>
        field is { Gone: false } ? field : field = MainCanvas.MainCanvasInstance?.Node ?? World.Current.FindFirst<Canvas>()?.Node;

    public void ShowCommonAlert(string title, string message, string leftButton = "", string rightButton = "",
        AlertType type = AlertType.NormalOkAlert, string path = "") =>
        seDataAndShowtAlert(new()
        {
            ["title"] = title,
            ["message"] = message,
            ["leftButton"] = leftButton,
            ["rightButton"] = rightButton,
            ["alertType"] = type,
        }, path);

    /// <summary>A question with two answers, or with one where <paramref name="left"/> is empty.</summary>
    /// <param name="answer">Called with whether the right button was pressed, and whether that was the back key.</param>
    /// <param name="path">The panel's template, when it is not the usual one.</param>
    internal void Ask(string title, string message, string left, string right, Action<bool, bool> answer, string path = "")
    {
        ShowCommonAlert(title, message, left, right, left.Length == 0 ? AlertType.NormalOkAlert : AlertType.NormalOkCancelAlert, path);
        AlertDismissAction += answer;
    }

    /// <summary>Shows a message with an "okay" button. The parameters are the keys of its texts.</summary>
    /// <param name="read">Called when the player has closed the message.</param>
    internal void Tell(string title, string message, Action<bool, bool>? read = null)
    {
        LocalizationManager texts = LocalizationManager.Instance;
        ShowCommonAlert(texts.GetText(title), texts.GetText(message), rightButton: texts.GetText("okay"));
        if (read is null)
            return;
        AlertDismissAction += read;
        LetBackKeyAnswer();
    }

    /// <summary>For answers of a slow server. The player may be in a mission by then, and the alert would lie over the running fight.</summary>
    internal static void TellInMenu(string title, string message) => GameManager.Instance.StartRoutine(TellingInMenu(title, message));

    private static IEnumerator<Wait> TellingInMenu(string title, string message)
    {
        GameManager manager = GameManager.Instance;
        while (manager.IsLoading || manager.sceneSwitcher.CurrentLoadedLevel == SceneNames.Mission)
            yield return Wait.Frame;
        manager.uiManager.AlertControllerInstance.Tell(title, message);
    }

    public void ShowNoInternetConnectionAlert() => seDataAndShowtAlert(new()
    {
        ["title"] = LocalizationManager.Instance.Translate("No Internet!"),
        ["message"] = LocalizationManager.Instance.Translate("You need internet connection. Please check your internet connection."),
    });

    public void seDataAndShowtAlert(Dictionary<string, object?> dictionary, string path = "") =>
        PresentAlert(new() { Path = string.IsNullOrEmpty(path) ? Usual : path, Data = dictionary }, forceShow: false);

    public void PresentAlert(AlertQueueClass record, bool forceShow)
    {
        AlertQueue.Enqueue(record);
        latest = record;
        ShowFirst();
    }

    /// <summary>
    /// Makes the back key press the right button of the alert asked for last. Without this, the back key closes an alert unanswered.
    /// </summary>
    public void LetBackKeyAnswer() => latest?.IsAnsweredByBackKey = true;

    public void PressBack()
    {
        if (CurrentAlert?.Get<AlertView>() is not { IsUnread: true })
            RemoveAlert(AlertQueue.TryPeek(out AlertQueueClass? first) && first.IsAnsweredByBackKey);
    }

    /// <summary>Closes the alert on screen and shows the next one.</summary>
    public void RemoveAlert(bool isBackButton)
    {
        Node? closing = CurrentAlert;
        if (closing is not null && isBackButton)
            Answer(AlertQueue.Peek(), isRightButton: true, isBackButton: true);
        // The handler of the answer may have cleared the queue.
        if (closing is not null && CurrentAlert == closing)
        {
            closing.Destroy();
            AlertQueue.Dequeue();
            CurrentAlert = null;
            AlertDestroy?.Invoke();
        }
        ShowFirst();
    }

    /// <summary>Closes the alert on screen and drops all that wait.</summary>
    public void RemoveAndDeQueueAlert()
    {
        CurrentAlert?.Destroy();
        AlertQueue = new();
        CurrentAlert = null;
        latest = null;
        AlertDestroy?.Invoke();
    }

    public bool AlertActiveInHierarchy() => CurrentAlert is { IsShown: true };

    /// <summary>Shows again, after a change of scene, what was not answered before it. Over a mission, which goes on, nothing of the menus is shown.</summary>
    internal void EnterScene(bool isMission)
    {
        (Queue<AlertQueueClass> from, Queue<AlertQueueClass> to) = isMission ? (AlertQueue, waiting) : (waiting, AlertQueue);
        while (from.TryDequeue(out AlertQueueClass? alert))
            to.Enqueue(alert);
        ShowFirst();
    }

    /// <summary>Shows the first alert in the queue unless it is on screen.</summary>
    private void ShowFirst()
    {
        if (CurrentAlert is not null || !AlertQueue.TryPeek(out AlertQueueClass? first))
            return;
        CurrentAlertInfo = first;
        if (World.Current.Resources.Load<Template>(Templates + first.Path) is not { } template)
        {
            Log.Write($"there is no alert \"{first.Path}\"");
            AlertQueue.Dequeue();
            return;
        }
        CurrentAlert = template.Build(parent: ParentObj);
        CurrentAlert.Get<AlertView>()?.SetData(first.Data);
    }

    /// <summary>Called by the buttons of the alert on screen. The next alert is shown before the handler runs.</summary>
    internal void Answer(bool isRightButton)
    {
        if (!AlertQueue.TryPeek(out AlertQueueClass? answered))
            return;
        RemoveAlert(isBackButton: false);
        Answer(answered, isRightButton, isBackButton: false);
    }

    private void Answer(AlertQueueClass alert, bool isRightButton, bool isBackButton)
    {
        answering = alert;
        (Action<bool, bool>? answered, alert.Answered) = (alert.Answered, null);
        try
        {
            answered?.Invoke(isRightButton, isBackButton);
        }
        finally
        {
            answering = null;
        }
    }
}
