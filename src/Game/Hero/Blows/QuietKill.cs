namespace Velbrand;

/// <summary>How the hero kills from behind: each way has its own clip, wound and fall.</summary>
internal enum QuietKill
{
    None,
    Stab,
    /// <summary>Cut in two.</summary>
    Split,
    /// <summary>Needs no room behind the victim.</summary>
    Slash,
}
