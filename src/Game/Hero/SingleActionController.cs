namespace Velbrand;

/// <summary>The one button that does what the hero can do where he stands.</summary>
public sealed partial class SingleActionController : Component;
