namespace Velbrand;

/// <summary>Scrolls the map up and down under the finger or the mouse's wheel.</summary>
public sealed class MapSheet : Component, IDragged, IWheeled
{
    private const float GlideTime = 0.25f;

    /// <summary>How far a notch of the mouse's wheel goes.</summary>
    private const float Notch = 140;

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
        if (Find(GameManager.Instance.currentChapterIndex) is { } level)
            Area.AnchoredPosition = new(0, Within(PlaceOf(level)));
    }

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

    /// <summary>The sheet's height at which a level is in the middle of the free part of the screen.</summary>
    private float PlaceOf(Level level) => foot / 2 - Node.ToLocal(level.Node.Position).Y;

    private float Within(float height) => Math.Clamp(height, -Highest, Highest);
}
