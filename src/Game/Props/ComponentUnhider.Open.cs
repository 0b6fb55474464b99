namespace Velbrand;

public sealed partial class ComponentUnhider : Component;
