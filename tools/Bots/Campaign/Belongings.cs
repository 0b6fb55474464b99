using System.Text.Json.Nodes;

namespace Velbrand.Bots;

/// <summary>All that the player's session holds, by name: whatever the game learns to save is compared as well.</summary>
internal sealed class Belongings
{
    /// <summary>
    /// Times and numbers of saves, which differ after every start. The badges that came and went are counted by the save, and a lock on the map can open
    /// once more.
    /// </summary>
    private static readonly string[] passing =
        ["localTimeStamp", "launch", "save", "states", "currentDateString", "currentDayActiveTime", "badgeTurnover", "isRecentlyunlocked"];

    /// <summary>The keys that tell the entries of a list apart.</summary>
    private static readonly string[] names = ["objectCode", "questCode", "collectibleCode"];

    private readonly SortedDictionary<string, string> values = [];

    public Belongings()
    {
        GameSessionHandler player = GameManager.Instance.gameSessionHandler;
        // The menus hand out a chapter's weapons wherever they need them.
        player.KeepChapterWeapons();
        Note("", JsonNode.Parse(((JsonRecord)player.gameSession!).ToString()));
        // Until the player has read the announcement of the hard mode, every start announces it again and then sets the mode.
        if (!player.gameSession!.displayedHMPopUp)
        {
            values.Remove("HardModePlayed");
            values.Remove("showHardModePopUp");
        }
        // During play the handler's values count.
        foreach ((string name, long value) in (ReadOnlySpan<(string, long)>)
            [("level", player.level), ("xp", player.xp), ("intel", player.intel), ("badges", player.badges), ("intelCap", player.totalIntelStorage),
            ("honorPoints", player.honorPoints), ("weeklyHonorPoints", player.weeklyHonorPoints), ("shieldEndTime", player.shieldEndTime),
            ("shieldCoolDown", player.shieldCoolDown), ("energyFreeTime", player.energyFreeTime), ("attacksWon", player.attacksWon), ("defenseWon", player.defenseWon)])
            values[name] = Invariant.Text(value);
    }

    /// <summary>What is different in the other ones, such as "intel 120 > 70"; empty: nothing.</summary>
    public string ChangeTo(Belongings other) => string.Join(", ", values.Keys.Union(other.values.Keys)
        .Where(name => values.GetValueOrDefault(name) != other.values.GetValueOrDefault(name))
        .Select(name => $"{name} {values.GetValueOrDefault(name, "-")} > {other.values.GetValueOrDefault(name, "-")}"));

    private void Note(string name, JsonNode? value)
    {
        if (value is JsonObject record)
        {
            foreach ((string key, JsonNode? field) in record)
                if (!passing.Contains(key))
                    Note($"{name} {key}".Trim(), field);
        }
        else if (value is JsonArray list)
        {
            for (int i = 0; i < list.Count; i++)
            {
                var item = list[i] as JsonObject;
                // An award towards which nothing is done yet is worth nothing.
                if ($"{item?["currentCount"]}" != "0")
                    Note($"{name} {Array.Find(names, key => item?.ContainsKey(key) is true) switch { { } key => item![key], _ => i }}", list[i]);
            }
        }
        else
        {
            values[name] = $"{value}";
        }
    }
}
