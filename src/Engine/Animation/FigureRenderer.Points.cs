/*
 * Moves the objects on the figure's bones with each pose shown; Add places a newcomer at once.
 */
namespace Velbrand.Engine;

// Objects that hang on bones.
public sealed partial class FigureRenderer
{
    private readonly List<FigurePoint> points = [];

    internal void Add(FigurePoint point)
    {
        points.Add(point);
        if (side is not null)
            point.Follow(side.Stance, Node);
    }

    private void PlacePoints()
    {
        // The arm goes first, its points follow it.
        if (IsArmLoose)
            Arm!.Follow(side!.Stance, Node);
        // Backwards, so removing skips none.
        for (int i = points.Count - 1; i >= 0; i--)
            if (points[i].Gone)
                points.RemoveAt(i);
            else
                points[i].Follow(side!.Stance, Node);
    }
}
