namespace Velbrand;

/// <summary>The built-in opponents, and the names by which they are known.</summary>
public sealed class BotUserListModal
{
    private const string Document = "DataFiles/BotUsers/botsList";

    public BotUserModal[] users = [];

    /// <summary>The ids and names under which the first five opponents are known.</summary>
    public (string Id, string Name)[] identities = [];

    /// <summary>Null when the document is missing.</summary>
    public static BotUserListModal? Load()
    {
        if (World.Current.Resources.Load<string>(Document) is not { } text)
            return null;
        JsonRecord record = JsonRecord.Parse(text);
        return new()
        {
            users = [.. record.Records("users").Select(static user => new BotUserModal
            {
                name = user.Text("name"), sessionPath = user.Text("sessionPath"), baseValue = user.Int("baseValue"), intel = user.Int("intel"),
            })],
            identities = [.. record.Records("identities").Select(static identity => (identity.Text("id"), identity.Text("name")))],
        };
    }
}

public sealed class BotUserModal
{
    public string name = "";

    /// <summary>The folder of the bot's session.</summary>
    public string sessionPath = "";
    public int baseValue, intel;
}
