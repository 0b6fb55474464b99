namespace Velbrand;

// Rectangles in proportion to values.
public static partial class Utility
{
    /// <summary>
    /// Divides a rectangle among values, each piece as nearly square as can be: columns from the left and rows from the bottom
    /// in turn, each filled as long as another piece improves its shapes.
    /// </summary>
    public static Box[] GetTreemapRects(IReadOnlyList<float> values, Box target)
    {
        if (values.Count == 1)
            return [target];
        var result = new Box[values.Count];
        float scale = target.Size.X * target.Size.Y / values.Sum();
        bool isColumn = target.Size.X > target.Size.Y;
        for (int first = 0; first < values.Count;)
        {
            int count = 1;
            while (first + count < values.Count && !IsBestSoFar(first, count))
                count++;
            Place(first, count).CopyTo(result, first);
            Vector2 taken = result[first].Size;
            target = target with { Min = target.Min + (isColumn ? new Vector2(taken.X, 0) : new Vector2(0, taken.Y)) };
            isColumn = !isColumn;
            first += count;
        }
        return result;

        bool IsBestSoFar(int first, int count) =>
            MathF.Abs(1 - Place(first, count).Average(Aspect)) < MathF.Abs(1 - Aspect(Place(first, count + 1)[^1]));

        Box[] Place(int first, int count)
        {
            (Vector2 size, Box[] pieces, Vector2 at) = (target.Size, new Box[count], target.Min);
            float[] areas = values.Skip(first).Take(count).Select(value => value * scale).ToArray();
            float thickness = areas.Sum() / (isColumn ? size.Y : size.X);
            for (int i = 0; i < count; i++)
            {
                float length = areas[i] / thickness;
                pieces[i] = new Box(at, at + (isColumn ? new Vector2(thickness, length) : new Vector2(length, thickness)));
                at += isColumn ? new Vector2(0, length) : new Vector2(length, 0);
            }
            return pieces;
        }

        static float Aspect(Box box) => box.Size.Y / box.Size.X;
    }
}
