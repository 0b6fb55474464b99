using Microsoft.Data.Sqlite;
using Npgsql;

namespace Velbrand.Server;

/// <summary>
/// Stores everything that requests change. The one in the data folder needs no installation; PostgreSQL can serve any number of
/// servers. Both understand the same queries.
/// </summary>
public abstract class Database : IDisposable
{
    /// <param name="address">Address of a PostgreSQL database; null: a file in the folder.</param>
    /// <param name="folder">Created if it does not exist.</param>
    public static Database Open(string folder, string? address = null)
    {
        Directory.CreateDirectory(folder);
        return address is null ? new SqliteDatabase(Path.Combine(folder, SqliteDatabase.FileName)) : new PostgresDatabase(address);
    }

    /// <summary>Whether a change failed because a player was deleted in the same moment.</summary>
    public static bool MissesPlayer(Exception fault) => fault is SqliteException { SqliteExtendedErrorCode: SQLitePCL.raw.SQLITE_CONSTRAINT_FOREIGNKEY }
        or PostgresException { SqlState: PostgresErrorCodes.ForeignKeyViolation };

    /// <summary>How many requests can work at once without waiting for each other.</summary>
    public abstract int Places { get; }

    public abstract T Read<T>(Func<Work, T> read);

    /// <summary>When it returns, the change is on the disk. When it throws, nothing has changed.</summary>
    public abstract T Write<T>(Func<Work, T> change);

    public void Write(Action<Work> change) => Write(work =>
    {
        change(work);
        return true;
    });

    /// <summary>Saves a copy of the database while servers run.</summary>
    public abstract void CopyTo(string file);

    public abstract void Dispose();
}
