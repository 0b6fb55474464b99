/*
 * Checks that the stored RefinedGameInfo.json still equals what OWDataRefiner makes of
 * GameInfo.json and AllEpisods.json, so a change to the refiner or to its sources calls for a new
 * stored file. Both sides are turned into plain JSON trees and compared recursively, and a failure
 * shows the paths that differ.
 */
namespace Velbrand.Tests;

public class DeliveredMasterDataTests
{
    [Fact]
    public void Is_what_the_refiner_makes_of_the_game_info()
    {
        OWDataHolder refined = new OWDataRefiner().Refine(ContentSource.Read("data/GameInfo.json"), ContentSource.Read("data/AllEpisods.json"));

        object? made = JsonTree.Read(JsonFields.Write(refined));
        object? delivered = JsonTree.Read(ContentSource.Read("data/RefinedGameInfo.json"));
        Assert.Equal([], Differences("", delivered, made));
    }

    /// <summary>Places where two documents differ in their values, whatever the order of keys and the form of numbers.</summary>
    private static IEnumerable<string> Differences(string place, object? one, object? other)
    {
        switch (one, other)
        {
            case (Dictionary<string, object?> a, Dictionary<string, object?> b):
                return a.Keys.Union(b.Keys).SelectMany(key => a.ContainsKey(key) && b.ContainsKey(key)
                    ? Differences($"{place}.{key}", a[key], b[key])
                    : [$"{place}.{key} is only in one"]);
            // Lists of unequal length fall through to the last case and are reported as a whole,
            // without going into their elements.
            case (List<object?> a, List<object?> b) when a.Count == b.Count:
                return a.Zip(b).SelectMany((pair, i) => Differences($"{place}[{i}]", pair.First, pair.Second));
            // Lets 5 and 5.0 pass as equal, which Equals on a boxed long and a boxed double would
            // not.
            case (long or double, long or double) when Convert.ToDouble(one) == Convert.ToDouble(other):
                return [];
            default:
                return Equals(one, other) ? [] : [$"{place}: {JsonTree.Text(one)} / {JsonTree.Text(other)}"];
        }
    }
}
