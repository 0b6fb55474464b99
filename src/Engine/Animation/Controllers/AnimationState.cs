namespace Velbrand.Engine;

/// <summary>What an animator plays until the next trigger. It has the name of the trigger that leads here.</summary>
internal sealed class AnimationState
{
    public required string Name { get; init; }

    public required ClipChoice What { get; init; }

    /// <summary>The state after the clip; null: home, <see cref="AnimationController.Stay"/>: everything stays as it is.</summary>
    public string? Then { get; init; }

    /// <summary>Its own trigger does not restart it.</summary>
    public bool IsHeld { get; init; }

    /// <summary>Its clip may change while it lasts.</summary>
    public bool IsLive { get; init; }

    /// <summary>The numbers of the floats and bools that it asks for.</summary>
    public required int[] Floats { get; init; }
}
