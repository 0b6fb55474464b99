namespace Velbrand;

/// <summary>What the hero shoots at: his bullets pass through everything else. The values of <see cref="PlayerControl.shootObject"/>.</summary>
internal static class ShotAt
{
    public const string Enemy = "Enemy", StoryFigure = "NarrativeEnemy";
    public const string SentryGun = "SentryGun", WallTurret = "WallTurret", Camera = "CCCamera";
    public const string Explosive = "Explosive", Glass = "Glass";
}
