namespace Velbrand;

/// <summary>A door.</summary>
public sealed partial class TwoPanelDoor : Component;
