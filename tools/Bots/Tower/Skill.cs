namespace Velbrand.Bots;

/// <summary>How well somebody plays the tower. Times are in real seconds.</summary>
/// <param name="Reaction">Time to react, give or take <paramref name="Spread"/>.</param>
/// <param name="Timing">Error in the timing of leaps.</param>
/// <param name="Miss">Share of things noticed a second late.</param>
/// <param name="Tap">Time between two shots.</param>
/// <param name="Leap">Share of gunmen to leap over rather than shoot.</param>
/// <param name="Wrong">Share of shots that become leaps, by the wrong thumb.</param>
/// <param name="Pistol">Level of the pistol.</param>
public sealed record Skill(string Name, float Reaction, float Spread, float Timing, float Miss, float Tap, float Leap, float Wrong, int Pistol)
{
    public static readonly Skill[] All =
    [
        new("poor", 0.7f, 0.2f, 0.15f, 0.25f, 1, 0.15f, 0.1f, 0),
        new("fair", 0.45f, 0.1f, 0.07f, 0.05f, 0.62f, 0.5f, 0.035f, 1),
        new("good", 0.33f, 0.06f, 0.04f, 0.015f, 0.52f, 0.75f, 0.01f, 2),
    ];

    public float React(Random chance) =>
        MathF.Max(0.2f, Reaction + Spread * Bell(chance)) + (chance.NextSingle() < Miss ? 1 : 0);

    public float Stray(Random chance) => Timing * Bell(chance);

    private static float Bell(Random chance) =>
        MathF.Sqrt(-2 * MathF.Log(1 - chance.NextSingle())) * MathF.Cos(2 * MathF.PI * chance.NextSingle());
}
