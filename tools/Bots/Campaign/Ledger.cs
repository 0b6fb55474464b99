namespace Velbrand.Bots;

/// <summary>
/// Keeps the player's books while he plays: whenever his intel or badges change there must be a cause, which pays or costs exactly that, once.
/// </summary>
internal sealed class Ledger
{
    private readonly Action<string> complain;
    private GameSessionHandler? player;
    private LevelManager? paid;
    private (long Intel, long Badges) owned, settled;
    private int spins;

    /// <summary>Badges were paid in the store, and the goods have not come yet.</summary>
    private bool isBuying;

    public Ledger(PlayedGame game, Action<string> complain)
    {
        this.complain = complain;
        game.Framed += Follow;
    }

    private static GameSessionHandler Current => GameManager.Instance.gameSessionHandler;

    private static OWDataHolder Catalogue => GameManager.Instance.owDataHolder;

    private GameSession Session => player!.gameSession!;

    /// <summary>All that one-time rewards have paid so far, without the price of all improvements.</summary>
    private (long Intel, long Badges) Rewards
    {
        get
        {
            StoreModel[] packs = [.. Catalogue.specialPacks.Where(pack => Session.purchasedPacks.Split(',').Contains(pack.objectCode))];
            OWLevelsInfo[] levels = [.. Catalogue.levelsInfo.Take(player!.level + 1)];
            HashSet<string> awards = [.. Session.questsList.Where(static quest => quest.rewardsCollected).Select(static quest => quest.questCode)];
            return (Catalogue.questsInfo.Where(quest => awards.Contains(quest.questCode)).Sum(static quest => quest.reward?.intel ?? 0)
                + Catalogue.collections.Where(finds => player.HasRedeemed(finds.collectibleCatCode)).Sum(static finds => finds.reward)
                + packs.Sum(static pack => pack.specialPack?.intelReward ?? 0) + levels.Sum(static level => level.income?.intel ?? 0)
                - Session.armoryData.allArmories.Sum(static weapon =>
                    Catalogue.GetArmory(weapon.objectCode)!.armoryLevelData.Take(weapon.objectLevel - 1).Sum(static level => level.upgradeCost)),
                packs.Sum(static pack => pack.specialPack?.badgesReward ?? 0) + levels.Sum(static level => level.income?.badges ?? 0));
        }
    }

    /// <summary>Begins a new page for another session: after a start, or when the game was loaded again.</summary>
    private void Follow()
    {
        if (GameManager.Instance is not { gameLaunched: true } || Current is not { gameSession: not null })
            return;
        if (player != Current)
        {
            player?.OnUpdateScore -= Enter;
            player = Current;
            player.OnUpdateScore += Enter;
            (owned, settled, spins, isBuying) = ((player.intel, player.badges), Rewards, Session.SpinsTaken, false);
        }
        else if (owned != (player.intel, player.badges))
        {
            complain($"{owned} have become {(player.intel, player.badges)} by themselves");
            owned = (player.intel, player.badges);
        }
    }

    private void Enter(int experience, long intel, int badges, int level)
    {
        (long had, owned) = (owned.Intel, (player!.intel, player.badges));
        // A gain stops at the storage, unless it was full before.
        if (player.intel != had + intel && player.intel != player.totalIntelStorage && had < player.totalIntelStorage)
            complain($"{intel} intel make {player.intel} of {had}");
        if ((intel, badges) == (0, 0))
            return;
        (long Intel, long Badges) rewards = Rewards;
        if (rewards != (settled.Intel + intel, settled.Badges + badges) && !IsPaidOtherwise(intel, badges))
            complain($"{intel} intel and {badges} badges for {(rewards.Intel - settled.Intel, rewards.Badges - settled.Badges)}");
        settled = rewards;
    }

    /// <summary>A mission pays once, the wheel once for each spin, and what is bought comes when it is paid.</summary>
    private bool IsPaidOtherwise(long intel, int badges)
    {
        (int before, spins) = (spins, Session.SpinsTaken);
        (bool wasBuying, isBuying) = (isBuying, badges < 0);
        if (isBuying || (wasBuying && intel > 0) || spins != before)
            return true;
        if (LevelManager.Instance is not { } mission || mission == paid || intel < 0)
            return false;
        paid = mission;
        return true;
    }
}
