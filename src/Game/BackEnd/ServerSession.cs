namespace Velbrand;

/// <summary>What the server has told of the player's session there, which may be that of another computer.</summary>
internal sealed class ServerSession(ServerReply reply)
{
    /// <summary>Empty from older servers.</summary>
    public string State { get; } = reply.Text("state");

    /// <summary>That session continues the one here.</summary>
    public bool ContinuesOurs { get; set; } = reply.Flag("hadState");

    public long Intel { get; } = reply.Long("intel");

    /// <summary>The highest chapter won there; null: an older server, which does not tell it.</summary>
    public int? Won { get; } = reply.Has("highestLevel") ? reply.Int("highestLevel") : null;

    /// <summary>The name under which others see the player.</summary>
    public string Name { get; } = reply.Text("name");

    /// <summary>What raids have cost the player in total; null: the session here contains it.</summary>
    public ServerReply? Raids { get; set; } = reply.Part("raids");
}
