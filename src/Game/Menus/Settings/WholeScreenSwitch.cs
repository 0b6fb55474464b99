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

    /// <summary>The first picture of a menu is drawn before the first <see cref="EachFrame"/>.</summary>
    public override void Enabled() => Show();

    /// <summary>F11 does the same as the switch, at any time.</summary>
    public override void EachFrame() => Show();

    public void Toggle() => World.Screen.IsWhole = !World.Screen.IsWhole;

    private void Show() => (whole.Active, framed.Active) = (World.Screen.IsWhole, !World.Screen.IsWhole);
}
