/*
 * Lays cells out along one axis, taking the first cell's size for all. Both layouts hang the
 * content on one edge of its parent, give it the row's length and then place the cells; an empty
 * list changes nothing.
 */
namespace Velbrand;

/// <summary>Sets cells of equal size in a row inside the content of a scroll view, and makes that as long as the row.</summary>
public static class OneDirectionalLayout
{
    public static void HorizontalLayout(IReadOnlyList<Area> items, Area content, float layoutPadding, float layoutGap, bool LeftToRight)
    {
        if (items.Count == 0)
            return;
        float width = items[0].Width;
        Hang(content, Vector2.Zero, Vector2.UnitY, new(LengthOf(items, width, layoutPadding, layoutGap), 0));
        for (int i = 0; i < items.Count; i++)
            items[LeftToRight ? i : items.Count - 1 - i].AnchoredPosition = new(width / 2 + layoutPadding + i * (width + layoutGap), 0);
    }

    public static void VerticalLayout(IReadOnlyList<Area> items, Area content, float layoutPadding, float layoutGap, bool TopToBottom)
    {
        if (items.Count == 0)
            return;
        float height = items[0].Height;
        // The anchors span the whole top edge, so only the height needs a size, and the cells
        // below get negative offsets.
        Hang(content, Vector2.UnitY, Vector2.One, new(0, LengthOf(items, height, layoutPadding, layoutGap)));
        for (int i = 0; i < items.Count; i++)
            items[TopToBottom ? i : items.Count - 1 - i].AnchoredPosition = new(0, -(height / 2 + layoutPadding + i * (height + layoutGap)));
    }

    /// <summary>
    /// Four cells of 100 with padding 10 and gap 5 need 20 + 15 + 400 = 435. They are placed at 60,
    /// 165, 270 and 375.
    /// </summary>
    private static float LengthOf(IReadOnlyList<Area> items, float size, float padding, float gap) =>
        2 * padding + (items.Count - 1) * gap + items.Count * size;

    private static void Hang(Area content, Vector2 anchorMin, Vector2 anchorMax, Vector2 size)
    {
        (content.AnchorMin, content.AnchorMax) = (anchorMin, anchorMax);
        content.ExtraSize = size;
        content.AnchoredPosition = Vector2.Zero;
    }
}
