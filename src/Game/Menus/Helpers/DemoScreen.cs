namespace Velbrand;

/// <summary>Does nothing: documents that name it can be read.</summary>
public sealed class DemoScreen : Component;
