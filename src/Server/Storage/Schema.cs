namespace Velbrand.Server;

/// <summary>
/// The tables. An id opens an account, as a password does, so only its hash is stored: a stolen copy of the database lets nobody
/// play as somebody else. "player" is the public id, the beginning of that hash; a player's data is deleted with his row.
/// </summary>
internal static class Schema
{
    /// <param name="bytes">The database's type for binary data.</param>
    public static string Text(string bytes) => $"""
        CREATE TABLE IF NOT EXISTS players (
            player TEXT PRIMARY KEY, secret TEXT NOT NULL, guest_name TEXT NOT NULL, name TEXT NOT NULL, country TEXT NOT NULL,
            level BIGINT NOT NULL, intel BIGINT NOT NULL, shield_end BIGINT NOT NULL,
            score BIGINT NOT NULL, old_score BIGINT NOT NULL, highest_level BIGINT NOT NULL,
            honor BIGINT NOT NULL, weekly_honor BIGINT NOT NULL, week TEXT NOT NULL,
            session BIGINT NOT NULL, state TEXT NOT NULL, launch BIGINT NOT NULL, save BIGINT NOT NULL,
            raids TEXT NOT NULL, manually_modified BIGINT NOT NULL);
        CREATE INDEX IF NOT EXISTS by_score ON players (score, highest_level) WHERE score > 0;
        CREATE INDEX IF NOT EXISTS by_week ON players (week, weekly_honor) WHERE weekly_honor > 0;
        CREATE INDEX IF NOT EXISTS by_honor ON players (honor, shield_end);
        CREATE INDEX IF NOT EXISTS by_falling_honor ON players (honor DESC, shield_end);
        CREATE INDEX IF NOT EXISTS by_country ON players (country, honor);

        -- Machines and chosen names by which players are found. Each row has the id of its player, encrypted with that name.
        CREATE TABLE IF NOT EXISTS keys (
            hash TEXT PRIMARY KEY, player TEXT NOT NULL REFERENCES players ON DELETE CASCADE, id {bytes} NOT NULL);
        CREATE INDEX IF NOT EXISTS keys_of ON keys (player);

        -- The row of the player names the current one; the others are earlier ones.
        CREATE TABLE IF NOT EXISTS sessions (
            player TEXT NOT NULL REFERENCES players ON DELETE CASCADE, number BIGINT NOT NULL, saved BIGINT NOT NULL, level BIGINT NOT NULL,
            size BIGINT NOT NULL, archive {bytes} NOT NULL, PRIMARY KEY (player, number));
        CREATE TABLE IF NOT EXISTS states (
            player TEXT NOT NULL REFERENCES players ON DELETE CASCADE, state TEXT NOT NULL, noted BIGINT NOT NULL, PRIMARY KEY (player, state));
        CREATE TABLE IF NOT EXISTS deleted (secret TEXT PRIMARY KEY);

        CREATE TABLE IF NOT EXISTS offers (
            ticket TEXT PRIMARY KEY, attacker TEXT NOT NULL REFERENCES players ON DELETE CASCADE,
            defender TEXT NOT NULL REFERENCES players ON DELETE CASCADE, until BIGINT NOT NULL);
        CREATE INDEX IF NOT EXISTS offers_by_attacker ON offers (attacker);
        CREATE INDEX IF NOT EXISTS offers_by_defender ON offers (defender);
        CREATE INDEX IF NOT EXISTS offers_by_end ON offers (until);
        CREATE TABLE IF NOT EXISTS raids (
            id TEXT PRIMARY KEY, ticket TEXT NOT NULL UNIQUE, attacker TEXT NOT NULL REFERENCES players ON DELETE CASCADE,
            defender TEXT NOT NULL REFERENCES players ON DELETE CASCADE, begun BIGINT NOT NULL, house TEXT NOT NULL, status BIGINT NOT NULL,
            intel BIGINT NOT NULL, honor BIGINT NOT NULL);
        CREATE INDEX IF NOT EXISTS raids_by_attacker ON raids (attacker, begun);
        CREATE INDEX IF NOT EXISTS raids_by_defender ON raids (defender, begun);
        CREATE INDEX IF NOT EXISTS raids_by_begin ON raids (begun);

        CREATE TABLE IF NOT EXISTS replays (
            raid TEXT PRIMARY KEY, player TEXT NOT NULL REFERENCES players ON DELETE CASCADE, saved BIGINT NOT NULL, size BIGINT NOT NULL,
            archive {bytes} NOT NULL);
        CREATE INDEX IF NOT EXISTS replays_of ON replays (player, saved);
        CREATE TABLE IF NOT EXISTS letters (
            id TEXT PRIMARY KEY, player TEXT NOT NULL REFERENCES players ON DELETE CASCADE, letter TEXT NOT NULL);
        CREATE INDEX IF NOT EXISTS letters_of ON letters (player);
        CREATE TABLE IF NOT EXISTS events (day TEXT NOT NULL, player TEXT REFERENCES players ON DELETE CASCADE, event TEXT NOT NULL);
        CREATE INDEX IF NOT EXISTS events_of ON events (player);
        CREATE INDEX IF NOT EXISTS events_by_day ON events (day);
        """;
}
