namespace Velbrand;

/// <summary>A hero who has found something that heals glows for a moment.</summary>
internal static class HealthGlow
{
    private const float Above = 6, Seconds = 1.6f;

    public static void Over(Node hero)
    {
        if (hero.World?.Resources.Load<Template>("Prefabs/DevPrefabs/HealthUp")?.Build(hero.Position + new Vector3(0, Above, 0), parent: hero) is not { } glow)
            return;
        glow.Name = "HealthGlow";
        glow.Destroy(Seconds);
    }
}
