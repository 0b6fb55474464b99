namespace Velbrand;

/// <summary>Scrolls the map up and down under the finger or the mouse's wheel.</summary>
public sealed class MapSheet : Component, IDragged, IWheeled
{
    private const float GlideTime = 0.25f;

    /// <summary>How far a notch of the mouse's wheel goes.</summary>
    private const float Notch = 140;

    /// <summary>From the middle of a level to the lower edge of its stars, and to the top of its circle.</summary>
    private const float DownToStars = 100, UpToRim = 60;

    /// <summary>Height of the heading that covers the upper left corner of the screen.</summary>
    private const float Head = 135;

    /// <summary>The camera on the map.</summary>
    public Camera camera = null!;

    /// <summary>Height of the strip that covers the lower edge of the screen.</summary>
    public float foot = 204;

    private Area Area => Node.Area!;

    /// <summary>Half of what is seen of the map, as long as no level is near.</summary>
    private float HalfView => CampaignLevelsManager.WholeView(camera) / Node.WorldScale.Y;

    private float Highest => MathF.Max(Area.Height / 2 - HalfView, 0);

    public override void FirstFrame()
    {
        int current = GameManager.Instance.currentChapterIndex;
        if (Find(current) is not { } level)
            return;
        float place = PlaceOf(level);
        // A level that is about to open would lie under the heading, and in a very wide window above the picture.
        if (current < GameManager.Instance.gameSessionHandler.CurrentCampaignLevel && Find(current + 1) is { } next)
            place = MathF.Min(place, HalfView - Head - UpToRim - HeightOf(next));
        Area.AnchoredPosition = new(0, Within(place));
    }

    /// <summary>A window that has become higher shows more of the map, and nothing beside it.</summary>
    public override void LateFrame() => Go(0);

    /// <summary>Shows the first levels of a part of the map.</summary>
    public void GlideToPart(int part)
    {
        if (Find(part * Level.LevelsOfPart + 1) is { } level)
            Area.SlideTo(new(0, Within(PlaceOf(level))), GlideTime);
    }

    public void DragBegan(in Press press)
    {
    }

    public void Dragged(in Press press) => Go((Area.FromScreen(press.Point) - Area.FromScreen(press.Point - press.Moved)).Y);

    public void DragEnded(in Press press)
    {
    }

    public void Wheeled(float notches) => Go(-notches * Notch);

    private void Go(float way)
    {
        if (MainCanvas.MainCanvasInstance?.campaignLevelsManager is not { IsNear: true })
            Area.AnchoredPosition = new(0, Within(Area.AnchoredPosition.Y + way));
    }

    private Level? Find(int number) => Node.GetAllBelow<Level>().FirstOrDefault(level => level.levelCode == $"L{number}");

    /// <summary>
    /// The sheet's height at which a level is in the middle of the free part of the screen, or so close to it that the strip cuts through no
    /// other level and its stars.
    /// </summary>
    private float PlaceOf(Level level)
    {
        float height = foot / 2 - HeightOf(level), edge = foot - HalfView - height, low = edge, high = edge;
        foreach (Level other in Node.GetAllBelow<Level>())
        {
            float middle = HeightOf(other);
            if (middle - DownToStars < edge && edge < middle + UpToRim)
                (low, high) = (MathF.Min(low, middle - DownToStars), MathF.Max(high, middle + UpToRim));
        }
        return height + edge - (edge - low < high - edge ? low : high);
    }

    /// <summary>A level's height on the sheet.</summary>
    private float HeightOf(Level level) => Node.ToLocal(level.Node.Position).Y;

    private float Within(float height) => Math.Clamp(height, -Highest, Highest);
}
