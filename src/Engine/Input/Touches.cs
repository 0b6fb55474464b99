namespace Velbrand.Engine;

/// <summary>The fingers on the screen and the back key. A mouse is one finger.</summary>
public sealed class Touches
{
    /// <summary>Takes over what has happened since the last frame.</summary>
    internal void Update()
    {
    }
}
