/*
 * Builds figures from their templates and checks that the effects manager has something to show
 * for the kinds that IsHit accepts. One test walks the level prefabs on disk, skips figures
 * without a manager and asks only whether an effect is found. The other plays each kind twice on a
 * single manager and compares how many renderers lie below the effect.
 */
namespace Velbrand.Tests;

public class EffectTests
{
    /// <summary>Code names an effect by its kind, and a figure whose template has nothing for that kind shows nothing.</summary>
    [Fact]
    public void Whatever_hits_a_fighter_can_be_seen()
    {
        using var world = new World();
        BuiltContent.AddTo(world);
        string templates = Path.Combine(ContentSource.Root, "templates");
        List<string> fighters = [], unseen = [];
        foreach (string file in Directory.EnumerateFiles(Path.Combine(templates, "Prefabs", "Lvl_Prefabs"), "*.json", SearchOption.AllDirectories))
        {
            // Resources are named by their path below templates, without extension and with
            // forward slashes, as in "Prefabs/Lvl_Prefabs/Enemies/dogs".
            string name = Path.ChangeExtension(Path.GetRelativePath(templates, file), null).Replace('\\', '/');
            Node figure = world.Resources.Load<Template>(name)!.Build();
            EffectsManager? effects = figure.Get<PlayerControl>()?.effectsManager ?? figure.Get<QVPlayerControl>()?.effectsManager
                ?? figure.Get<EnemyPatrol>()?.effectsManager ?? figure.Get<QVEnemyPatrol>()?.effectsManager;
            if (effects is null)
                continue;
            fighters.Add(name);
            // For kBurn a node in BurnEffect counts too when Find has none. Misses are gathered as
            // "name: kind", so that one run reports the whole list.
            unseen.AddRange(Enum.GetValues<EffectType>().Where(kind => IsHit(kind) && (effects.Find(kind) ?? (kind == EffectType.kBurn ? effects.BurnEffect?.Node : null)) is null)
                .Select(kind => $"{name}: {kind}"));
        }
        // Without a known fighter in the list, a walk that recognised nobody would pass the next
        // check.
        Assert.Contains("Prefabs/Lvl_Prefabs/Enemies/dogs", fighters);
        Assert.Empty(unseen);
    }

    /// <summary>After a retry the same guard may be hit in the same way.</summary>
    [Fact]
    public void Whatever_hits_a_fighter_is_seen_each_time()
    {
        using var world = new World();
        BuiltContent.AddTo(world);
        EffectsManager effects = world.Resources.Load<Template>("Prefabs/Effects/CharacterEffects")!.Build().Get<EffectsManager>()!;
        Assert.All(Enum.GetValues<EffectType>().Where(IsHit), kind => Assert.Equal(Show(kind), Show(kind)));

        int Show(EffectType kind)
        {
            effects.ShowEffect(kind, true);
            world.Frame(0.02f);
            int parts = effects.Find(kind)?.GetAllBelow<Renderer>().Count ?? 0;
            // Sixty frames let 1.2 s pass before the effect is turned off, while the renderers
            // were counted after the first frame.
            for (int i = 0; i < 60; i++)
                world.Frame(0.02f);
            effects.ShowEffect(kind, false);
            return parts;
        }
    }

    /// <summary>The others are shots from the figure's own weapon, and one that nobody shows.</summary>
    private static bool IsHit(EffectType kind) => kind is not (EffectType.kGun or EffectType.kGunAnim or EffectType.kRifle or EffectType.kUmbrellaGun or EffectType.kBloodStream);
}
