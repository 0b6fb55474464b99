namespace Velbrand;

/// <summary>A gun that stands guard by itself.</summary>
public sealed partial class SentryGun : Component;
