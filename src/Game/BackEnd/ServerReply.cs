namespace Velbrand;

/// <summary>An answer of the server, whose numbers and flags may also be texts: 3 or "3", true or "1".</summary>
internal sealed class ServerReply
{
    private readonly Dictionary<string, object?> values;

    public static ServerReply Nothing { get; } = new([]);

    internal ServerReply(Dictionary<string, object?> values) => this.values = values;

    /// <summary>Null when the text is not a JSON object.</summary>
    public static ServerReply? Read(string text) =>
        JsonTree.TryRead(text, out object? tree, out _) && tree is Dictionary<string, object?> values ? new ServerReply(values) : null;

    public bool Has(params ReadOnlySpan<string> keys)
    {
        foreach (string key in keys)
        {
            if (values.GetValueOrDefault(key) is null)
                return false;
        }
        return true;
    }

    public string Text(string key) => JsonTree.Text(values.GetValueOrDefault(key));

    public int Int(string key) => Invariant.Int(Text(key));

    public long Long(string key) => Invariant.Long(Text(key));

    public bool Flag(string key) => Text(key) is var text && (text.Equals("true", StringComparison.OrdinalIgnoreCase) || Invariant.Int(text) != 0);

    /// <summary>An object inside the answer; null when it is missing.</summary>
    public ServerReply? Part(string key) => values.GetValueOrDefault(key) is Dictionary<string, object?> part ? new ServerReply(part) : null;
}
