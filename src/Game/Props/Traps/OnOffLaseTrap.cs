namespace Velbrand;

/// <summary>
/// A row of beams of which one is dark, a different one every two seconds. A computer can keep all of them dark. While the world waits for the
/// hero, who may have been discovered below the dark beam, the row waits too.
/// </summary>
public sealed class OnOffLaseTrap : Component
{
    private const float Turn = 2;

    /// <summary>The visible parts of the beams. Their parents have the deadly zones.</summary>
    public Node[] laserBeams = [];
    /// <summary>Humming sounds, at the beams that are on.</summary>
    public Node[] laserSound = [];
    public float timer;
    /// <summary>The beam that is off.</summary>
    public int offLaserBeamIndex;
    public bool isLocked;
    /// <summary>The computer that switches the row on again.</summary>
    public Node? lockedRoomInstance;

    private TriggersController? triggers;

    public override void FirstFrame()
    {
        if (!isLocked)
            LayOut();
    }

    public override void EachFrame()
    {
        if (isLocked || GameManager.Instance is { isInfiniteLevel: false, timeManager.IsPaused: true })
            return;
        if (timer >= Turn && laserBeams.Length > 0)
        {
            offLaserBeamIndex = (offLaserBeamIndex + 1) % laserBeams.Length;
            LayOut();
            timer = 0;
        }
        timer += World.Time.Delta;
    }

    public override void Destroyed() => triggers?.OnTriggerRecieved -= OnTriggerRecieved;

    public void EnableLock()
    {
        isLocked = true;
        foreach (Node beam in laserBeams)
            Switch(beam, false);
        foreach (Node hum in laserSound)
            hum.Active = false;
        if (triggers is not null)
            return;
        triggers = LevelManager.Instance?.unlockTriggersController;
        triggers?.OnTriggerRecieved += OnTriggerRecieved;
    }

    /// <summary>The beams come back at the next change.</summary>
    public void OnTriggerRecieved(object sender)
    {
        if (sender is Node room && room == lockedRoomInstance && room.Get<SecurityRoom>() is not null)
            isLocked = false;
    }

    private void LayOut()
    {
        int lit = 0;
        foreach ((int i, Node beam) in laserBeams.Index())
        {
            bool isOn = i != offLaserBeamIndex;
            Switch(beam, isOn);
            if (!isOn || laserSound.Length == 0)
                continue;
            Node hum = laserSound[Math.Min(lit++, laserSound.Length - 1)];
            hum.Active = true;
            hum.Parent = beam.Parent;
            hum.LocalPosition = Vector3.Zero;
        }
    }

    private static void Switch(Node beam, bool isOn)
    {
        beam.Active = isOn;
        beam.Parent?.Get<BoxCollider>()?.On = isOn;
        // The beam's lamp, if it has one.
        beam.Parent?.Find("off")?.Active = !isOn;
    }
}
