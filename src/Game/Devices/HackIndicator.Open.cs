namespace Velbrand;

public sealed partial class HackIndicator : Component;
