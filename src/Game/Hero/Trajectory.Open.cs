namespace Velbrand;

// Replace by the real one.
public sealed partial class Trajectory : Component;
