namespace Velbrand;

/// <summary>Calls the player back two days after he has left the game, unless he returns before.</summary>
public sealed class LocalNotification : NotificationMemory
{
    private const string Title = "Velbrand";
    private const int TwoDays = 172800;

    [ThreadStatic] private static LocalNotification? instance;

    public static LocalNotification? Instance
    {
        get
        {
            if (instance is not { Gone: false } || !ReferenceEquals(instance.World, World.Current))
                instance = World.Current.Find(nameof(LocalNotification))?.Get<LocalNotification>();
            return instance;
        }
    }

    public INotificationService Service { get; set; } = new PlannedNotifications();

    /// <summary>Deleting an account opens the first scene again, which contains a second component of this kind.</summary>
    public override void Created()
    {
        if (ReferenceEquals(Instance, this))
            base.Created();
        else
            Node.Destroy();
    }

    /// <summary>Waits a moment, so that the disk does not delay the first picture.</summary>
    public override void FirstFrame() => Later(0.1f, CancelAllNotifications);

    public override void Noticed(Notice notice)
    {
        switch (notice)
        {
            case Notice.WentToBackground or Notice.Quitting:
                setTwodaysNotification();
                break;
            case Notice.CameBack:
                CancelAllNotifications();
                break;
        }
    }

    public void RegisterNotification() => setTwodaysNotification();

    public void setTwodaysNotification() =>
        ScheduleLocalNotification(LocalizationManager.Instance.TranslateAsWritten("Agent, we need you back in the field"), TwoDays);

    /// <param name="message">The notification's text.</param>
    /// <param name="delay">Seconds from now.</param>
    public void ScheduleLocalNotification(string message, int delay)
    {
        NotificationCount++;
        SetNotificationID(NotificationCount, Service.Schedule(Title, message, delay));
    }

    /// <summary>Cancels all notifications, also those of earlier runs.</summary>
    public void CancelAllNotifications()
    {
        // The count may have been edited; the numbers are there for each planned one.
        for (int i = 1; i <= NotificationCount && HasNotificationID(i); i++)
        {
            if (GetNotificationID(i) is not NoNotification and var id)
            {
                Service.Cancel(id);
                SetNotificationID(i, NoNotification);
            }
        }
        Service.CancelAll();
        NotificationCount = 0;
    }

    /// <summary>Asks whether the player wants a notification when he is raided.</summary>
    public void showNotificationAlert()
    {
        if (IsLocalNotificationEnabled)
            return;
        LocalizationManager texts = LocalizationManager.Instance;
        GameManager.Instance.uiManager.AlertControllerInstance.Ask(texts.GetText("alert"), texts.GetText("knowWhenAttacked"),
            texts.GetText("yes"), texts.GetText("notNow"), OnAlertDissmiss);
    }
}
