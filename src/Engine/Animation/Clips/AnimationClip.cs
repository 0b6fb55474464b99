namespace Velbrand.Engine;

/// <summary>A piece of motion that states play: of a figure's limbs, or of child objects.</summary>
internal abstract record AnimationClip
{
    public required string Name { get; init; }

    /// <summary>Seconds; of a loop of steps, one step.</summary>
    public required float Length { get; init; }

    public bool Loops { get; init; }

    /// <summary>In the order in which they come.</summary>
    public ClipEvent[] Events { get; init; } = [];

    /// <summary>Seconds after which everything is as it was at the start.</summary>
    public virtual float Turn => Length;
}

/// <summary>A method that a clip calls at a time; only on one kind of component if it names it.</summary>
internal sealed record ClipEvent(float At, string Method, string? Receiver)
{
    /// <param name="written">"Method" or "Type.Method".</param>
    public static ClipEvent Read(float at, string written) =>
        written.Split('.') is [var receiver, var method] ? new(at, method, receiver) : new(at, written, null);

    public override string ToString() => Receiver is null ? Method : $"{Receiver}.{Method}";
}
