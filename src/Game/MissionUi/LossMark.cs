namespace Velbrand;

/// <summary>The piece of a bar over a character's head that shows the health lost by a hit: it stays for a moment, then shrinks away.</summary>
internal sealed class LossMark(Component owner, Node piece)
{
    internal const float Stay = 0.8f, ShrinkTime = 1.5f;

    /// <summary>Null while the mark stays, and when nothing was lost.</summary>
    public Routine? Shrinking { get; private set; }

    public float Width
    {
        get => piece.Scale.X;
        private set => piece.Scale = piece.Scale with { X = value };
    }

    /// <summary>Two quick hits show both losses.</summary>
    /// <param name="before">The width of that bar before the hit.</param>
    public void ShowAtEndOf(PictureRenderer bar, float before)
    {
        float lost = before + Width - bar.Node.Scale.X;
        Forget();
        if (!owner.Node.IsShown)
            return;
        Width = lost;
        piece.Position = piece.Position with { X = bar.Bounds.Max.X };
        owner.Later(Stay, Shrink);
    }

    public void Shrink()
    {
        if (owner.Node.IsShown)
            Shrinking = owner.StartRoutine(ShrinkAway());
        else
            Forget();
    }

    public void Forget()
    {
        owner.CancelLater(Shrink);
        Shrinking?.Stop();
        Shrinking = null;
        Width = 0;
    }

    public IEnumerator<Wait> ShrinkAway()
    {
        for (float time = 0; time < ShrinkTime; time += owner.World.Time.Delta)
        {
            Width *= 1 - Maths.Share(time / ShrinkTime, owner.World.Time.Delta);
            yield return Wait.Frame;
        }
        (Width, Shrinking) = (0, null);
    }
}
