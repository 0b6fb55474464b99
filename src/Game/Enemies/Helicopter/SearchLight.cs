namespace Velbrand;

/// <summary>A cone of light from a lamp in the air down to a level floor: two hard steps, and a pool where it ends.</summary>
public sealed class SearchLight : Renderer
{
    private const float Lamp = 0.5f, Pool = 4.5f, Thickness = 0.4f;

    private Vector2 lamp, floor;

    public override Box Bounds => new(Vector2.Min(lamp, floor) - new Vector2(Pool), Vector2.Max(lamp, floor) + new Vector2(Pool));

    public void Shine(Vector2 from, Vector2 to) => (lamp, floor) = (from, to);

    protected override void Draw(QuadBatch quads)
    {
        Cone(quads, 1);
        Cone(quads, 0.6f);
        Vector2 half = new(Pool, 0), down = new(0, -Thickness);
        quads.Add(floor - half, floor + half, floor + half * 0.9f + down, floor - half * 0.9f + down, new Ink(Tint));
    }

    private void Cone(QuadBatch quads, float width) =>
        quads.Add(floor - new Vector2(Pool * width, 0), floor + new Vector2(Pool * width, 0),
            lamp + new Vector2(Lamp * width, 0), lamp - new Vector2(Lamp * width, 0), new Ink(Tint));
}
