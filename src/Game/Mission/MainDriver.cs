namespace Velbrand;

/// <summary>Runs a mission on its interface: start, countdowns, banners, counters.</summary>
public sealed partial class MainDriver : Component;
