namespace Velbrand;

// Whether the server can be reached, and single fetches.
public static partial class Utility
{
    private const int BlockingTimeout = 9000;
    private const int AnswerLength = 80;

    /// <summary>How the last probe that got an answer ended.</summary>
    public static bool internetAvialble = true;

    /// <summary>The server's probe page, asked like all others; empty where the game is played without a server.</summary>
    public static string GetUrlForInternetValidation() => Uri.TryCreate(GameConstants.ORRINWELL_URL, UriKind.Absolute, out _)
        ? $"{GameConstants.ORRINWELL_URL}/ping.json"
        : "";

    /// <summary>Asks the server once and waits for the answer, 9 s at most.</summary>
    public static bool CheckInternetConnectivity() => CheckInternetConnectivity(BlockingTimeout);

    internal static bool CheckInternetConnectivity(int milliseconds)
    {
        string answer = GetHtmlFromUri(GetUrlForInternetValidation(), milliseconds);
        if (answer.Length == 0)
            return internetAvialble = false;
        if (!IsOnlineAnswer(answer))
            return false;
        InternetValidator.Instance.IsInternetAvailable = true;
        return internetAvialble = true;
    }

    /// <summary>The beginning of a page, filled up to 80 characters; empty when there was no answer.</summary>
    public static string GetHtmlFromUri(string address) => GetHtmlFromUri(address, BlockingTimeout);

    internal static string GetHtmlFromUri(string address, int milliseconds) =>
        WebRequest.ReadNow(address, milliseconds, AnswerLength) is { Length: > 0 } answer ? answer.PadRight(AnswerLength, '\0') : "";

    internal static bool IsOnlineAnswer(string answer) =>
        answer.Contains('1') || answer.Contains("schema.org/WebPage", StringComparison.Ordinal);

    /// <summary>Fetches a text into one of the player's files.</summary>
    public static IEnumerator<Wait> FileCopy(string source, string destination)
    {
        var request = WebRequest.Get(source);
        yield return Wait.For(request);
        if (request.Error.Length == 0 && request.Bytes.Length > 0)
            GameFiles.Persistent.WriteBytes(destination, request.Bytes);
        Log.Write(request.Text);
    }
}
