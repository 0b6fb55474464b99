namespace Velbrand;

// The outline that shows that the hero can hide here.
public sealed partial class PlayerHider
{
    private SelectionOutline? outline;

    /// <summary>The hero stands in front of the hiding spot.</summary>
    public bool Highlighted
    {
        get;
        set
        {
            field = value;
            UpdateOutline();
        }
    }

    /// <summary>Only the spot's own pictures: the icon below it has no outline.</summary>
    private void FindOutline()
    {
        List<PictureRenderer> pictures = [];
        foreach (Node part in Node.Children)
        {
            if (part.Get<PictureRenderer>() is { } picture)
                pictures.Add(picture);
        }
        outline = new SelectionOutline(pictures);
    }

    /// <summary>On his way in the hero rises out of the zone before the spot, and comes down in it again.</summary>
    private void UpdateOutline() => outline?.Show(Highlighted && Guest is null);
}
