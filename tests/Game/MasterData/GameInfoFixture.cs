/*
 * Lets a test swap the entities of chosen groups and refine the result, with calls of With chained
 * before Refine.
 */
namespace Velbrand.Tests;

/// <summary>The delivered game-info document with some of its entities replaced.</summary>
internal sealed class GameInfoFixture
{
    public JsonRecord Document { get; } = JsonRecord.Parse(ContentSource.Read("data/GameInfo.json"));

    public GameInfoFixture With(string categoryCode, params string[] entities)
    {
        // No entities at all empty the group; a code that no group has fails here.
        Document.Records("entityGroups").Find(group => group.Text("code") == categoryCode)!
            .Put("entities", entities.Select(JsonRecord.Parse));
        return this;
    }

    public OWDataHolder Refine() => new OWDataRefiner().Refine(Document.ToString(), ContentSource.Read("data/AllEpisods.json"));
}
