namespace Velbrand.Bots;

/// <summary>How well somebody plays the tower. Times are in real seconds.</summary>
/// <param name="Reaction">Until he acts on what he sees, give or take <paramref name="Spread"/>.</param>
/// <param name="Timing">How far off his leaps are.</param>
/// <param name="Miss">Part of the things that he notices a second late.</param>
/// <param name="Tap">Between two shots.</param>
/// <param name="Leap">Part of the gunmen over whom he would rather leap.</param>
/// <param name="Wrong">Part of the shots that his wrong thumb makes a leap.</param>
/// <param name="Pistol">How often he has had it improved.</param>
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
