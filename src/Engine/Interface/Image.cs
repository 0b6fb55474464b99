namespace Velbrand.Engine;

/// <summary>A picture in the interface. Without a sprite it is a plain field of its colour.</summary>
public sealed partial class Image : Widget
{
    public Sprite? Sprite
    {
        get;
        set
        {
            field = value;
            SuggestSize();
        }
    }

    /// <summary>How much of it is there, 0 to 1: bars, rings that run out.</summary>
    public float Fill
    {
        get;
        set => field = Math.Clamp(value, 0, 1);
    } = 1;

    public FillWay FillWay { get; set; }

    /// <summary>Whether a bar that is filled from the left ends in a slant, half as wide as it is high.</summary>
    public bool Slanted { get; set; }

    /// <summary>Only the disc in its middle is shown: faces on round buttons.</summary>
    public bool Disc { get; set; }

    /// <summary>How much of the upper right corner is cut off, as cards have it.</summary>
    public float Snip { get; set; }

    /// <summary>Without its colours, as things look that cannot be had yet.</summary>
    public bool Grey { get; set; }

    /// <summary>How a picture of other proportions gets into the rectangle.</summary>
    public Fit Fit { get; set; }

    internal override void Joined()
    {
        base.Joined();
        World.Interface.Add(this);
        SuggestSize();
    }

    internal override void Left()
    {
        base.Left();
        World.Interface.ImageLeft();
    }

    private void SuggestSize()
    {
        if (Sprite is { } sprite && Node is not null)
            Area.Suggest(sprite.Size);
    }
}

/// <summary>From where an <see cref="Image"/> is filled.</summary>
public enum FillWay
{
    FromLeft,
    FromRight,
    FromBottom,
    FromTop,
    /// <summary>What is missing begins at the top and grows clockwise.</summary>
    Round,
}

public enum Fit
{
    /// <summary>A panel keeps the width of its edges, anything else is stretched as a whole.</summary>
    Stretch,
    /// <summary>All of it is seen, in its own proportions.</summary>
    Inside,
    /// <summary>It fills the rectangle in its own proportions, and more: backgrounds.</summary>
    Cover,
}
