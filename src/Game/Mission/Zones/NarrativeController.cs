namespace Velbrand;

/// <summary>The text and picture of a narration.</summary>
public sealed partial class NarrativeController : Component;
