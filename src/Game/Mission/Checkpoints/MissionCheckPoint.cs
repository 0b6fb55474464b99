namespace Velbrand;

/// <summary>A zone of the level in which the mission takes note of how far the hero is.</summary>
public sealed partial class MissionCheckPoint : Component
{
    /// <summary>Used already.</summary>
    public bool finished;
    /// <summary>Only a mark that goes away when the hero touches it.</summary>
    public bool indicator;

    /// <summary>A hacked computer switches the zone on, a second later.</summary>
    public void EnabledCheckPointFromComputer() => Later(1, Show);

    private void Show() => Node.Active = true;
}
