namespace Velbrand;

/// <summary>How he kills from behind: each has its own clip, wound and fall.</summary>
internal enum QuietKill
{
    None,
    Stab,
    /// <summary>Cut in two.</summary>
    Split,
    /// <summary>Takes no room behind the victim.</summary>
    Slash,
}
