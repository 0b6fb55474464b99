namespace Velbrand;

/// <summary>Beams or a shutter in a passage. Each hack of one of its terminals moves them out of the way or back.</summary>
public sealed class LaserDoor : Component, IRemembered
{
    public ComputerHack[] hackTriggers = [];
    /// <summary>The places of the panels.</summary>
    public Vector3[] openState = [], closedState = [];
    public Node[] doorPanels = [];
    /// <summary>Nobody can pass while this is on. The name of its parent decides how the door sounds.</summary>
    public BoxCollider? doorCollider;
    /// <summary>Shown in place of the panels while it is open.</summary>
    public Node? openSign;
    /// <summary>The last completed state; a movement under way does not count yet.</summary>
    public bool isOpen;
    public List<Tween> tweens = [];

    /// <summary>Whether the door was open at the last checkpoint.</summary>
    private bool wasOpen;
    public float duration = 0.75f;

    public event Action<LaserDoor>? OnDoorOpenComplete;

    public override void FirstFrame()
    {
        foreach (ComputerHack terminal in hackTriggers)
            terminal.OnHackCompleted += TriggerDoor;
    }

    public override void Destroyed()
    {
        foreach (ComputerHack terminal in hackTriggers)
            terminal.OnHackCompleted -= TriggerDoor;
    }

    public void TriggerDoor(Node sender)
    {
        LevelManager.Instance?.NoteForRevive(this);
        TransitionState(!isOpen);
    }

    void IRemembered.Remember() => wasOpen = isOpen;

    void IRemembered.Undo()
    {
        StopMoving();
        Stand(wasOpen);
    }

    public void Close() => TransitionState(false);

    public void OnHackCompleted(Node sender)
    {
    }

    public void TransitionState(bool newIsOpen)
    {
        StopMoving();
        ShowPanels(true);
        for (int i = 0; i < doorPanels.Length; i++)
            tweens.Add(doorPanels[i].MoveTo((newIsOpen ? openState : closedState)[i], duration));
        if (tweens is [var first, ..])
            first.Then(() => Arrived(newIsOpen));
    }

    public void UpdateState(bool newIsOpen)
    {
        Stand(newIsOpen);
        string? clip = doorCollider?.Node.Parent?.Name switch
        {
            "LaserDoor" => "sfx_disable_laser",
            "UpperDoorCollider" => "sfx_door_open",
            _ => null,
        };
        if (clip is not null)
            Sound.Play(clip);
    }

    private void Stand(bool newIsOpen)
    {
        for (int i = 0; i < doorPanels.Length; i++)
            doorPanels[i].Position = (newIsOpen ? openState : closedState)[i];
        isOpen = newIsOpen;
        ShowPanels(!newIsOpen);
        foreach (ComputerHack terminal in hackTriggers)
            terminal.ShowDoor(isOpen);
        doorCollider?.On = !newIsOpen;
    }

    private void StopMoving()
    {
        foreach (Tween tween in tweens)
            tween.Destroy();
        tweens.Clear();
    }

    private void Arrived(bool nowOpen)
    {
        UpdateState(nowOpen);
        if (isOpen || hackTriggers.Length == 0)
            OnDoorOpenComplete?.Invoke(this);
    }

    private void ShowPanels(bool isShown)
    {
        foreach (Node panel in doorPanels)
            panel.Active = isShown;
        openSign?.Active = !isShown;
    }
}
