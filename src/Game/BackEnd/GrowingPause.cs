namespace Velbrand;

/// <summary>How long a server that has not answered is left alone: each time twice as long.</summary>
internal sealed class GrowingPause(float first, float longest)
{
    private float last;

    /// <summary>The seconds of the pause that begins now.</summary>
    public float Begin() => last = last == 0 ? first : MathF.Min(2 * last, longest);

    public void Reset() => last = 0;
}
