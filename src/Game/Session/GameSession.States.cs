using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Velbrand;

// A player with two computers must not lose what he has won on the other one. So each state of his progress has a name, made from all that he
// would miss, and the session knows from which states it goes on. What raids have cost him is added up beside it.
public sealed partial class GameSession
{
    private const int MostStates = 64, NameBytes = 16;

    /// <summary>Those that the server may have, the oldest first.</summary>
    private List<string> states = [];

    // The raids that this session knows of, and what they have changed all in all
    private int raids;
    private long raidIntel;
    private int raidHonor, raidDefended;

    /// <summary>The launch that saved it, and how often that one had saved. Players of one computer are compared by it.</summary>
    internal int launch, save;

    /// <summary>The name of the current state. Values that change by themselves are not part of it.</summary>
    internal string State
    {
        get
        {
            IEnumerable<string> levels = episodeData.SelectMany(static episode => episode.AllLevels).Select(static level => Text(
                $"{level.objectCode} {level.levelUnlocked} {level.levelRating} {level.easyLBScore} {level.hardLevelRating} {level.hardLBScore} {level.collectiblesCollected}"));
            string progress = Text($"{level} {xp} {intel} {badges} {leaderBoardScore} {attacksWon} {bbCompletedStage} {currentDayCollectedIndex}");
            string all = string.Join('\n', [progress, GuestProfileName, purchasedPacks, offersRedeemed, .. levels]);
            return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(all)).AsSpan(0, NameBytes));

            static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
        }
    }

    internal IReadOnlyList<string> States => states;

    /// <summary>Nothing that was won in that state is missing here.</summary>
    internal bool GoesOnFrom(string state) => states.Contains(state) || State == state;

    /// <summary>The server has got that state, or may have.</summary>
    internal void NoteState(string state)
    {
        states.Remove(state);
        states.Add(state);
        // The first ones count: the server still has one of them after a long time without it.
        if (states.Count > MostStates)
            states.RemoveAt(MostStates / 2);
    }

    /// <summary>The server has that state for sure, so it will never ask for one before it.</summary>
    internal void ForgetStatesBefore(string state) => states.RemoveRange(0, Math.Max(0, states.IndexOf(state)));

    /// <summary>Takes what raids have cost since this session last heard of them.</summary>
    /// <param name="sums">As the server adds them up.</param>
    internal void SettleRaids(ServerReply sums)
    {
        if (IsNew || sums.Int("raids") <= raids)
            return;
        (int honour, int defended) = (sums.Int("raidHonor"), sums.Int("raidDefended"));
        intel = Math.Max(0, intel + sums.Long("raidIntel") - raidIntel);
        honorPoints = Math.Max(0, honorPoints + honour - raidHonor);
        defenseWon += defended - raidDefended;
        shieldEndTime = Math.Max(shieldEndTime, sums.Long("shieldEndTime"));
        (raids, raidIntel, raidHonor, raidDefended) = (sums.Int("raids"), sums.Long("raidIntel"), honour, defended);
        NoteState(State);
    }
}
