namespace Velbrand;

/// <summary>Shows the player a notification later, while he is not playing.</summary>
public interface INotificationService
{
    /// <summary>Returns the number by which the notification can be cancelled.</summary>
    int Schedule(string title, string message, int seconds);

    void Cancel(int id);

    void CancelAll();
}
