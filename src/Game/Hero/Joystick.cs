namespace Velbrand;

/// <summary>The stick on the screen.</summary>
public sealed partial class Joystick : Component;
