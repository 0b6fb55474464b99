namespace Velbrand;

/// <summary>An endless column of sheets: a sheet that leaves at one end comes in at the other.</summary>
public sealed class LevelMapScroll : Component
{
    public Area myRT = null!;

    /// <summary>Heights in the world at which a sheet goes round.</summary>
    public int upLimit, downLimit;
    public int mapBGCount;

    public override void LateFrame()
    {
        if (myRT.Node.Position.Y >= upLimit)
            RotateMapChildScrollUp();
        else if (myRT.Node.Position.Y <= downLimit)
            RotateMapChildScrollDown();
    }

    public void UpdateBGPosition(bool isScrollUp)
    {
        if (isScrollUp)
            RotateMapChildScrollUp();
        else
            RotateMapChildScrollDown();
    }

    public void RotateMapChildScrollUp() => Rotate(Node.Child(0), down: true);

    public void RotateMapChildScrollDown() => Rotate(Node.Child(mapBGCount - 1), down: false);

    public void SetMapChildOrder(int rotations)
    {
        for (int i = 0; i < rotations; i++)
            RotateMapChildScrollDown();
    }

    /// <summary>Moves one sheet past all others, and shifts these and the whole column so that nothing seems to move.</summary>
    private void Rotate(Node sheet, bool down)
    {
        float height = sheet.Area!.Height, way = down ? -height : height;
        foreach (Node other in Node.Children)
            Shift(other.Area!, other == sheet ? way * (mapBGCount - 1) : -way);
        sheet.SiblingIndex = down ? mapBGCount - 1 : 0;
        Shift(myRT, way);
    }

    private static void Shift(Area area, float way) => area.AnchoredPosition += new Vector2(0, way);
}
