using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Velbrand;

// Keeps players with two computers from losing progress. Each state of the progress has a name, made from its values, and the session
// lists the states that it continues. The losses in raids are summed up separately.
public sealed partial class GameSession
{
    private const int MostStates = 64, NameBytes = 16;

    /// <summary>The earlier states that the server may have, the oldest first.</summary>
    private List<string> states = [];

    // The number of raids that this session knows of, and the sum of their changes
    private int raids;
    private long raidIntel;
    private int raidHonor, raidDefended;

    /// <summary>
    /// All badges that came and went. Whoever buys a shield with a badge from the wheel has as many as before, and must not pass for somebody who
    /// has done neither.
    /// </summary>
    internal int badgeTurnover;

    /// <summary>Begun while the server was away: the raids until then took nothing from this session.</summary>
    internal bool beganOffline;

    /// <summary>The launch that saved the session, and the number of its save. Two sessions of one computer are compared by them.</summary>
    internal int launch, save;

    /// <summary>
    /// The name of the current state. Whatever the player can win alone is part of it, or his other computer would not notice. Values that change
    /// by themselves are not, nor what raids have taken: his computers hear of a raid at different times.
    /// A version that makes the name from other values asks players with two computers, at its first start, which progress to keep, though nothing
    /// is new there.
    /// </summary>
    internal string State
    {
        get
        {
            IEnumerable<string> levels = episodeData.SelectMany(static episode => episode.AllLevels).Select(static level => Text(
                $"{level.objectCode} {level.levelUnlocked} {level.stars} {level.levelRating} {level.easyLBScore} {level.hardLevelRating} {level.hardLBScore} {level.collectiblesCollected}"));
            IEnumerable<string> quests = questsList.Where(static quest => quest.currentCount > 0).Select(static quest => Text(
                $"{quest.questCode} {quest.currentCount} {quest.rewardsCollected}"));
            IEnumerable<string> upgrades = armoryData.allArmories.Where(static weapon => weapon.objectLevel > 1).Select(static weapon => Text(
                $"{weapon.objectCode} {weapon.objectLevel}"));
            string progress = Text($"{level} {xp} {intel - raidIntel} {badges} {badgeTurnover} {leaderBoardScore} {attacksWon} {bbCompletedStage}");
            string all = string.Join('\n', [progress, GuestProfileName, purchasedPacks, offersRedeemed, .. levels, .. quests, .. upgrades, .. allCollections.Select(static find => find.collectibleCode)]);
            return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(all)).AsSpan(0, NameBytes));

            static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
        }
    }

    internal IReadOnlyList<string> States => states;

    /// <summary>Whether this session contains all progress of that state.</summary>
    internal bool GoesOnFrom(string state) => states.Contains(state) || State == state;

    /// <summary>Remembers a state that was sent to the server.</summary>
    internal void NoteState(string state)
    {
        states.Remove(state);
        states.Add(state);
        // The oldest are kept: after a long time offline, the server still has one of them.
        if (states.Count > MostStates)
            states.RemoveAt(MostStates / 2);
    }

    /// <summary>Forgets the states before one that the server has confirmed.</summary>
    internal void ForgetStatesBefore(string state) => states.RemoveRange(0, Math.Max(0, states.IndexOf(state)));

    /// <summary>Whether this session contains the losses in all these raids.</summary>
    internal bool KnowsOf(ServerReply sums) => sums.Int("raids") <= raids;

    /// <summary>Subtracts the losses in raids that this session does not know of yet.</summary>
    /// <param name="sums">The server's sums over all raids.</param>
    internal void SettleRaids(ServerReply sums)
    {
        if (IsNew)
            return;
        bool isSpared = beganOffline;
        beganOffline = false;
        if (KnowsOf(sums))
            return;
        (int honour, int defended) = (sums.Int("raidHonor"), sums.Int("raidDefended"));
        if (!isSpared)
        {
            intel = Math.Max(0, intel + sums.Long("raidIntel") - raidIntel);
            honorPoints = Math.Max(0, honorPoints + honour - raidHonor);
            defenseWon += defended - raidDefended;
        }
        shieldEndTime = Math.Max(shieldEndTime, sums.Long("shieldEndTime"));
        (raids, raidIntel, raidHonor, raidDefended) = (sums.Int("raids"), sums.Long("raidIntel"), honour, defended);
        NoteState(State);
    }
}
