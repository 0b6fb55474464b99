namespace Velbrand.Engine;

/// <summary>Moves, turns, paints and hides objects. It touches only what its keys name.</summary>
internal sealed record ObjectClip : AnimationClip
{
    public required ObjectTrack[] Tracks { get; init; }
}

/// <summary>One value of one object on its way from key to key.</summary>
/// <param name="Target">Path below the animator's object; "" = that object itself.</param>
internal sealed record ObjectTrack(string Target, ObjectValue Value, ObjectKey[] Keys)
{
    /// <summary>The value at a time.</summary>
    /// <param name="start">Where it stood when the clip began: from there it comes to its first key.</param>
    public float At(float time, float start)
    {
        float from = start, since = 0;
        foreach (ObjectKey key in Keys)
        {
            if (key.At > time)
            {
                float way = key.In > 0 ? MathF.Min(key.In, key.At - since) : key.At - since;
                float gone = time - (key.At - way);
                return gone <= 0 ? from : from + (key.Value - from) * key.Ease.Between(gone, way);
            }
            (from, since) = (key.Value, key.At);
        }
        return from;
    }

    /// <summary>The last key that was reached; null: none yet.</summary>
    public ObjectKey? Reached(float time)
    {
        ObjectKey? reached = null;
        foreach (ObjectKey key in Keys)
            if (key.At <= time)
                reached = key;
        return reached;
    }

    public float End => Keys[^1].At;
}

/// <param name="At">When the value is reached.</param>
/// <param name="In">Seconds that the way there takes; 0: all since the key before.</param>
/// <param name="Sprite">Of a picture: its path.</param>
internal readonly record struct ObjectKey(float At, float Value, KeyEase Ease, float In, string? Sprite = null);

/// <summary>What clips can change, number by number.</summary>
internal enum ObjectValue
{
    X,
    Y,
    Z,
    TurnX,
    TurnY,
    Turn,
    Width,
    Height,
    Red,
    Green,
    Blue,
    Alpha,
    Shown,
    Sprite,
}
