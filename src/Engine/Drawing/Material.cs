namespace Velbrand.Engine;

/// <summary>
/// How a renderer's picture is coloured and cut. Every renderer has its own unless code gives one to several, so two bars of one
/// template fill independently.
/// </summary>
public sealed class Material
{
    /// <summary>Multiplies the colours of the picture; of an outline, its colour.</summary>
    public Colour Colour
    {
        get;
        set
        {
            field = value;
            NoteChange();
        }
    } = Colour.White;

    /// <summary>How much of the picture is shown: 1 = whole, less cuts it from its outer end, 0 and below hide it.</summary>
    public float Fill
    {
        get;
        set
        {
            field = value;
            NoteChange();
        }
    } = 1;

    /// <summary>0 = in its colours, 1 = all grey.</summary>
    public float Grey
    {
        get;
        set
        {
            field = value;
            NoteChange();
        }
    }

    /// <summary>The width of an outline in units of the world; 0 = none.</summary>
    public float Amount { get; set; }

    /// <summary>How far the picture is slid along inside its own frame, in parts of its size; what leaves comes in again.</summary>
    public Vector2 Offset
    {
        get;
        set
        {
            field = value;
            NoteChange();
        }
    }

    /// <summary>How often the picture is repeated inside its frame.</summary>
    public Vector2 Repeat
    {
        get;
        set
        {
            field = value;
            NoteChange();
        }
    } = Vector2.One;

    /// <summary>Whether it leaves the picture as it is, as nearly all materials do.</summary>
    internal bool IsUsual { get; private set; } = true;

    private void NoteChange() => IsUsual = Grey == 0 && Fill >= 1 && Colour == Colour.White && Offset == default && Repeat == Vector2.One;

    internal Material Copy() => (Material)MemberwiseClone();
}
