namespace Velbrand;

public sealed partial class HealthBar : Component;
