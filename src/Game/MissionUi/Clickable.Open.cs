namespace Velbrand;

public sealed partial class Clickable : Component;
