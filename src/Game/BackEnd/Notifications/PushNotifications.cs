/*
 * Keeps the player's consent to messages, limits how often he is asked for it, and marks this
 * component as registered once he agrees. Consent lives in the preferences under the key inherited
 * from NotificationMemory, so LocalNotification reads the same value. Going to the background
 * leads through RegisterNotification to the reminder, but only with consent.
 */
namespace Velbrand;

/// <summary>Whether the player wants messages from the server. No server sends any to computers yet.</summary>
public sealed class PushNotifications : NotificationMemory
{
    private const string AskedKey = "NotificationAlertCount";
    private const int TwoDays = 172800, MostQuestions = 2;

    public string deviceToken = "";
    public bool isInitialized;

    /// <summary>
    /// Kept in the player's preferences, so the limit on questions also counts those of earlier
    /// runs.
    /// </summary>
    public int NotificationAlertCount
    {
        get => Preferences.Player.Int(AskedKey);
        set => Preferences.Player.Set(AskedKey, value);
    }

    public override bool IsLocalNotificationEnabled
    {
        get => base.IsLocalNotificationEnabled;
        // The inherited OnAlertDissmiss sets this property, so answering "yes" also registers.
        // Setting false saves the refusal but leaves isInitialized as it is.
        set
        {
            base.IsLocalNotificationEnabled = value;
            if (value)
                RegisterDeviceForPushNotifications();
        }
    }

    /// <summary>Seconds without a visit after which the player is reminded.</summary>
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
        // ReminderDelay is never below 1: with PUSH_DR_CHEAT on and no master values loaded, 0
        // becomes 1.
        ScheduleLocalNotification(LocalizationManager.Instance.GetText("comeBackToGame"), ReminderDelay);
    }

    /// <summary>Does nothing: <see cref="LocalNotification"/> already reminds the player.</summary>
    public void ScheduleLocalNotification(string message, int delay)
    {
    }

    public void CancelAllNotifications()
    {
    }

    /// <summary>Whether to ask the player now: twice at most.</summary>
    public bool showNotificationAlert()
    {
        // An earlier "yes" is saved but isInitialized is not, so a new run registers here without
        // asking.
        if (IsLocalNotificationEnabled)
        {
            RegisterDeviceForPushNotifications();
            return false;
        }
        if (NotificationAlertCount >= MostQuestions)
            return false;
        // Counted before the caller asks, whatever the answer. Counts 0 and 1 return true; at 2
        // the check above returns false.
        NotificationAlertCount++;
        return true;
    }

    public void RegisterDeviceForPushNotifications()
    {
        // Repeated calls are expected, from the setter and from showNotificationAlert; only the
        // first has an effect.
        if (isInitialized)
            return;
        isInitialized = true;
        Log.Write("<NotificationManager> RegisterDeviceForPushNotifications");
    }

    /// <summary>Tells the server the address for messages to this machine.</summary>
    public IEnumerator<Wait> UploadDeviceTokenToServer(string deviceToken)
    {
        const string page = "/users/start-session.json";
        // The rest of the address contains the player's secret id.
        Log.Write($"<NotificationManager> UploadDeviceTokenToServer URL --> {page}");
        WebRequest request = WebRequest.Get(WebRequest.Address(GameConstants.URL_PREFIX + page, ("username", GameManager.Instance.Username),
            ("deviceId", Device.Identifier), ("deviceToken", deviceToken), ("appVersion", GameManager.Instance.currentGameVersion)));
        yield return Wait.For(request);
        // The result is only logged: a failed request is not repeated, and the caller learns
        // nothing of it.
        Log.Write(request.Error.Length == 0
            ? "<NotificationManager> UploadDeviceTokenToServer --> Success"
            : $"<NotificationManager> UploadDeviceTokenToServer --> {request.Error}");
    }
}
