namespace Velbrand;

/// <summary>The saved preferences about notifications: the numbers of the planned ones, and whether the player wants any.</summary>
public abstract class NotificationMemory : Component
{
    private const string CountKey = "NotificationCount", IdKey = "Notification", ConsentKey = "IsLocalNotificationEnabled";
    protected const int NoNotification = -1;

    /// <summary>How many notifications were planned since they were last cancelled.</summary>
    public int NotificationCount
    {
        get => Known(CountKey, 0);
        set => Preferences.Player.Set(CountKey, value);
    }

    public virtual bool IsLocalNotificationEnabled
    {
        get => Known(ConsentKey, 0) == 1;
        set => Preferences.Player.Set(ConsentKey, value ? 1 : 0);
    }

    /// <param name="notificationID">1 = the first since they were last cancelled.</param>
    public int GetNotificationID(int notificationID) => Known(IdKey + Invariant.Text(notificationID), NoNotification);

    public void SetNotificationID(int notificationID, int value) => Preferences.Player.Set(IdKey + Invariant.Text(notificationID), value);

    protected static bool HasNotificationID(int notificationID) => Preferences.Player.Has(IdKey + Invariant.Text(notificationID));

    public override void Created() => Node.Persist();

    /// <summary>The left button of the question is "yes".</summary>
    public void OnAlertDissmiss(bool rightButton, bool isBackButton)
    {
        if (!rightButton)
            IsLocalNotificationEnabled = true;
    }

    private static int Known(string key, int usual)
    {
        if (!Preferences.Player.Has(key))
            Preferences.Player.Set(key, usual);
        return Preferences.Player.Int(key);
    }
}
