namespace Velbrand;

/// <summary>On devices that cannot vibrate, the switch for the full screen replaces the one for vibration.</summary>
public sealed class WholeScreenSwitch : Component
{
    public Node whole = null!, framed = null!;

    /// <summary>The row whose place it takes.</summary>
    public Node vibration = null!;

    public override void Created()
    {
        bool canVibrate = Device.Vibrate is not null;
        vibration.Active = canVibrate;
        Node.Active = !canVibrate;
    }

    /// <summary>F11 does the same, at any time.</summary>
    public override void EachFrame() => (whole.Active, framed.Active) = (World.Screen.IsWhole, !World.Screen.IsWhole);

    public void Toggle() => World.Screen.IsWhole = !World.Screen.IsWhole;
}
