/*
 * Runs the commands given as options against the server's database. Answer opens it once and
 * carries out each command that is present, in a fixed order, so several can be given together.
 * Find prints the public ids that Remove takes. IsAsked tells whether there is a command without
 * opening the database.
 */
namespace Velbrand.Server;

/// <summary>Commands for the people who run a server. They work while it runs, too.</summary>
public static class Operator
{
    /// <summary>Whether there is a command; otherwise the server is to start.</summary>
    public static bool IsAsked(ServerOptions options) =>
        new[] { "player", "remove", "letters", "events", "backup" }.Any(question => options[question] is not null);

    /// <returns>Whether there was a command.</returns>
    public static bool Answer(ServerOptions options, TextWriter output)
    {
        if (!IsAsked(options))
            return false;
        // Otherwise a typo would make an empty database, and a copy of that would look like a backup.
        if (options["database"] is null && !File.Exists(Path.Combine(options.Data, SqliteDatabase.FileName)))
            throw new FileNotFoundException($"--data {options.Data}: no server has run on this folder");
        using Database database = options.OpenDatabase();
        if (options["player"] is { } text)
            Find(database, text, output);
        if (options["remove"] is { } player)
            Remove(database, player, output);
        if (options["letters"] is not null)
            SupportMessages.All(database).ForEach(message => output.WriteLine(SupportMessages.Show(message)));
        if (options["events"] is not null)
            Events.All(database).ForEach(output.WriteLine);
        // Comes last, so a copy made together with a removal no longer holds that player's row.
        if (options["backup"] is { } file)
            database.CopyTo(file);
        return true;
    }

    private static void Find(Database database, string text, TextWriter output)
    {
        // For "ann" this is %ann%, which finds "Joanna" too; the id must match as a whole.
        string part = $"%{text}%";
        // MAX gives NULL for a player without sessions, hence the check of column 5.
        List<string> found = database.Read(work => work.Rows($"""
            SELECT player, guest_name, name, level, score, (SELECT MAX(saved) FROM sessions WHERE sessions.player = players.player)
            FROM players WHERE player = {text} OR LOWER(name) LIKE LOWER({part}) OR LOWER(guest_name) LIKE LOWER({part}) ORDER BY name, guest_name
            """, static row => $"{row.GetString(0)}  {row.GetString(1)}  {row.GetString(2)}  level {row.GetInt64(3)}, score {row.GetInt64(4)}, "
                + (row.IsDBNull(5) ? "never saved" : $"last saved {DateTimeOffset.FromUnixTimeSeconds(row.GetInt64(5)):yyyy-MM-dd HH:mm}")));
        found.ForEach(output.WriteLine);
        if (found.Count == 0)
            output.WriteLine("nobody");
    }

    private static void Remove(Database database, string id, TextWriter output)
    {
        var players = new Players(database);
        // The player found by the public id has an empty Id. That is enough here: the row is
        // deleted by PublicId, and the hash that stays behind is copied from the row itself.
        if (players.FindPublic(id) is not { } player)
            throw new ArgumentException($"--remove {id}: there is no such player; --player finds them by their names");
        players.Remove(player);
        output.WriteLine($"{player.ShownName} is forgotten");
    }
}
