namespace Velbrand;

/// <summary>The player's word on messages that the server would send him. No server sends any to computers yet.</summary>
public sealed class PushNotifications : NotificationMemory
{
    private const string AskedKey = "NotificationAlertCount";
    private const int TwoDays = 172800, MostQuestions = 2;

    public string deviceToken = "";
    public bool isInitialized;

    public int NotificationAlertCount
    {
        get => Preferences.Player.Int(AskedKey);
        set => Preferences.Player.Set(AskedKey, value);
    }

    public override bool IsLocalNotificationEnabled
    {
        get => base.IsLocalNotificationEnabled;
        set
        {
            base.IsLocalNotificationEnabled = value;
            if (value)
                RegisterDeviceForPushNotifications();
        }
    }

    /// <summary>Seconds after which the player is missed.</summary>
    public static int ReminderDelay =>
        Math.Max(1, GameConstants.PUSH_DR_CHEAT ? GameManager.Instance.owDataHolder.masterValues?.localNotificationTime ?? 0 : TwoDays);

    public override void Noticed(Notice notice)
    {
        if (notice == Notice.WentToBackground)
            RegisterNotification();
    }

    public void RegisterNotification()
    {
        Log.Write($"<<<<< LocalNotification IsLocalNotificationEnabled >>>>> {IsLocalNotificationEnabled}");
        if (IsLocalNotificationEnabled)
            setTwodaysNotification();
    }

    public void setTwodaysNotification()
    {
        Log.Write($"<<<<<<<<< Two Days Local Notification will come in sec: >>>>>>>>{ReminderDelay}");
        ScheduleLocalNotification(LocalizationManager.Instance.GetText("comeBackToGame"), ReminderDelay);
    }

    /// <summary>The reminder of <see cref="LocalNotification"/> is enough.</summary>
    public void ScheduleLocalNotification(string message, int delay)
    {
    }

    public void CancelAllNotifications()
    {
    }

    /// <summary>Whether to ask the player now: twice at most.</summary>
    public bool showNotificationAlert()
    {
        if (IsLocalNotificationEnabled)
        {
            RegisterDeviceForPushNotifications();
            return false;
        }
        if (NotificationAlertCount >= MostQuestions)
            return false;
        NotificationAlertCount++;
        return true;
    }

    public void RegisterDeviceForPushNotifications()
    {
        if (isInitialized)
            return;
        isInitialized = true;
        Log.Write("<NotificationManager> RegisterDeviceForPushNotifications");
    }

    /// <summary>Tells the server where messages for this machine go.</summary>
    public IEnumerator<Wait> UploadDeviceTokenToServer(string deviceToken)
    {
        const string page = "/users/start-session.json";
        // The rest of the address is the player's secret.
        Log.Write($"<NotificationManager> UploadDeviceTokenToServer URL --> {page}");
        WebRequest request = WebRequest.Get(WebRequest.Address(GameConstants.URL_PREFIX + page, ("username", GameManager.Instance.Username),
            ("deviceId", Device.Identifier), ("deviceToken", deviceToken), ("appVersion", GameManager.Instance.currentGameVersion)));
        yield return Wait.For(request);
        Log.Write(request.Error.Length == 0
            ? "<NotificationManager> UploadDeviceTokenToServer --> Success"
            : $"<NotificationManager> UploadDeviceTokenToServer --> {request.Error}");
    }
}
