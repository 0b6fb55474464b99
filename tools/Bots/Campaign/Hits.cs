/*
 * Compares the lives of each guard in the mission with those noted at the last look, frame by
 * frame, and puts a drop that leaves him alive into the caller's dictionary under the weapon
 * selected at that moment. Dispose ends the watching.
 */
namespace Velbrand.Bots;

/// <summary>Notes the damage of hits that guards survive, which shows whether an improvement is felt.</summary>
internal sealed class Hits : IDisposable
{
    private readonly PlayedGame game;
    private readonly SortedDictionary<string, SortedSet<int>> noted;
    private readonly Dictionary<EnemyPatrol, float> lives = [];

    public Hits(PlayedGame game, SortedDictionary<string, SortedSet<int>> noted)
    {
        (this.game, this.noted) = (game, noted);
        game.Framed += Look;
    }

    public void Dispose() => game.Framed -= Look;

    private void Look()
    {
        if (LevelManager.Instance is not { playerController.selectedWeapon: { } weapon } mission)
            return;
        foreach (EnemyPatrol guard in mission.enemyController.enemiesList)
        {
            if (guard is not { Gone: false, propertiesComponent: { } properties })
                continue;
            // The first sight of a guard only sets his base. A fall from 10 to 7.5 is noted as 2,
            // because the cast cuts the fraction.
            if (lives.TryGetValue(guard, out float had) && properties.lives < had && properties.lives > 0)
                Note(weapon, (int)(had - properties.lives));
            lives[guard] = properties.lives;
        }
    }

    private void Note(string weapon, int hit)
    {
        // The level is part of the key, so hits before and after an improvement stay apart.
        string name = $"{ChapterRow.NameOf(weapon)} {GameManager.Instance.gameSessionHandler.gameSession!.armoryData.GetArmoryLevel(weapon)}";
        if (!noted.TryGetValue(name, out SortedSet<int>? hits))
            noted[name] = hits = [];
        hits.Add(hit);
    }
}
