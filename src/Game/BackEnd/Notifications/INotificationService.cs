namespace Velbrand;

/// <summary>Tells the player something later on, while he is busy with other things.</summary>
public interface INotificationService
{
    /// <summary>Answers the number by which it can be cancelled.</summary>
    int Schedule(string title, string message, int seconds);

    void Cancel(int id);

    void CancelAll();
}
