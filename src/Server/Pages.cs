/*
 * Serves two text pages built from one JSON file per language, and an optional index.html from the
 * given folder. Map registers the routes; Show picks the language through Find and fills the page.
 * Files are looked up on each request, so changes appear without a restart.
 */
using System.Net;
using System.Text.Json;

namespace Velbrand.Server;

/// <summary>
/// Pages that the game opens in a browser: the texts of its own screens, in the reader's language, and the operator's own page.
/// </summary>
internal static class Pages
{
    private const string Fallback = "en";
    private static readonly string texts = Path.Combine(AppContext.BaseDirectory, "texts");

    /// <param name="folder">Where the operator's page is.</param>
    public static void Map(WebApplication server, string folder)
    {
        // Results.File takes only a rooted path as a place on the disk; a relative one would be
        // sought in the web root.
        string own = Path.GetFullPath(Path.Combine(folder, "index.html"));
        server.MapGet("/", () => File.Exists(own) ? Results.File(own, "text/html; charset=utf-8") : Results.NotFound());
        server.MapGet("/privacyPolicy.html", static (HttpRequest request) => Show(request, "uiPrivacy", "privacyText"));
        server.MapGet("/termsOfServices.html", static (HttpRequest request) => Show(request, "uiTerms", "termsText"));
    }

    private static IResult Show(HttpRequest request, string title, string text)
    {
        // A wish without a quality counts as 1, and the region is cut off: "de-AT;q=0.8, fr" tries
        // fr, then de. The fallback's file must exist, as nothing is tried after it.
        string language = request.GetTypedHeaders().AcceptLanguage.OrderByDescending(static wish => wish.Quality ?? 1)
            .Select(static wish => wish.Value.ToString().Split('-')[0].ToLowerInvariant()).FirstOrDefault(static code => Find(code) is not null) ?? Fallback;
        using JsonDocument document = MasterData.Parse(File.ReadAllBytes(Find(language)!));
        JsonElement words = document.RootElement.GetProperty("Texts");
        // The text is encoded before it is split at blank lines, so the p tags stay markup.
        string heading = Word(title), paragraphs = string.Concat(Word(text).Split("\n\n").Select(static paragraph => $"<p>{paragraph}</p>\n"));
        return Results.Content($$"""
            <!DOCTYPE html>
            <html lang="{{language}}">
            <meta charset="utf-8">
            <meta name="viewport" content="width=device-width">
            <title>Velbrand: {{heading}}</title>
            <style>body { max-width: 40em; margin: 3em auto; padding: 0 1em; font: 1.1em/1.5 sans-serif }</style>
            <h1>{{heading}}</h1>
            {{paragraphs}}
            """, "text/html; charset=utf-8");

        string Word(string key) => WebUtility.HtmlEncode(words.GetProperty(key).GetString()!);
    }

    /// <summary>
    /// The code comes from a request header; allowing only letters keeps the path inside the
    /// folder.
    /// </summary>
    private static string? Find(string language) =>
        language.All(char.IsAsciiLetter) && Path.Combine(texts, language + ".json") is var file && File.Exists(file) ? file : null;
}
