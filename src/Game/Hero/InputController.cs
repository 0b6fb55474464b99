namespace Velbrand;

/// <summary>Turns fingers into what the hero does.</summary>
public sealed partial class InputController : Component;
