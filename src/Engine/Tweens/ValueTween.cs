namespace Velbrand.Engine;

/// <summary>A tween of up to four numbers that belong to something.</summary>
internal sealed class ValueTween<T>(Node node, T owner, Func<T, Vector4> read, Action<T, Vector4> write, Vector4 to, float seconds,
    bool isTurn = false) : Tween(node, seconds)
    where T : class
{
    private Vector4 way;

    private protected override void Begin()
    {
        way = to - read(owner);
        if (isTurn)
            // The short way round: from 350 degrees to 10 is 20 degrees.
            way -= 360 * new Vector4(MathF.Round(way.X / 360), MathF.Round(way.Y / 360), MathF.Round(way.Z / 360), 0);
    }

    private protected override void Show(float part) => write(owner, to - way * (1 - part));
}
