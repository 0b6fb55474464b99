namespace Velbrand;

/// <summary>The sentry guns of a replay.</summary>
public sealed partial class SentryGunObjectsController : Component;
