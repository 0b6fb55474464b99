namespace Velbrand;

/// <summary>Informs the level a moment after one of its publishing points was used; points and lifts unlock by the name of that point.</summary>
public sealed class LevelControl : Component
{
    /// <summary>As long as a hack, and the camera's way to what it opens.</summary>
    private const float Delay = Constants.HACK_PROGRESS_DURATION + Constants.CAMERA_MOVE_DURATION;

    public EventSource[] triggerPublishers = [];

    private EventSource[] heard = [];

    /// <summary>One of the publishers was used a moment ago; carries its object.</summary>
    public event Action<Node>? OnTriggerRecieved;

    public override void FirstFrame() => ReactivateTriggerPublishers();

    /// <summary>Listens to the publishers that exist now.</summary>
    public void ReactivateTriggerPublishers()
    {
        Leave();
        heard = [.. triggerPublishers];
        foreach (EventSource publisher in heard)
            publisher.OnEventTriggered += Used;
    }

    public override void Destroyed() => Leave();

    private void Leave()
    {
        foreach (EventSource publisher in heard)
            publisher.OnEventTriggered -= Used;
    }

    private void Used(Node point) => StartRoutine(Tell(point));

    private IEnumerator<Wait> Tell(Node point)
    {
        yield return Delay;
        OnTriggerRecieved?.Invoke(point);
    }
}
