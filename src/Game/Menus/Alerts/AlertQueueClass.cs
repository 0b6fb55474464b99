namespace Velbrand;

/// <summary>Which buttons an alert has.</summary>
public enum AlertType
{
    NormalOkAlert,
    OnlyMessageAlert,
    NormalOkCancelAlert,
}

/// <summary>An alert that waits for its turn or is on screen.</summary>
public sealed class AlertQueueClass
{
    public bool IsLoadFromResources;

    /// <summary>The template below "Prefabs/Panels/Alerts/".</summary>
    public string Path = "";

    /// <summary>The values that <see cref="AlertView"/> shows, by name.</summary>
    public Dictionary<string, object?> Data = [];

    internal bool IsAnsweredByBackKey;

    /// <summary>The handler for the answer to this alert only.</summary>
    internal Action<bool, bool>? Answered;
}
