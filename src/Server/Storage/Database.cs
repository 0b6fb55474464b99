namespace Velbrand.Server;

/// <summary>
/// Where everything lies that requests change. One in the data folder needs nothing installed; one of PostgreSQL serves any number of
/// servers. Both understand the same queries.
/// </summary>
public abstract class Database : IDisposable
{
    /// <param name="address">Of a PostgreSQL database; none = a file in the folder.</param>
    /// <param name="folder">Is made if it is not there yet.</param>
    public static Database Open(string folder, string? address = null)
    {
        Directory.CreateDirectory(folder);
        return address is null ? new SqliteDatabase(Path.Combine(folder, SqliteDatabase.FileName)) : new PostgresDatabase(address);
    }

    /// <summary>How many may ask at once without waiting for each other.</summary>
    public abstract int Places { get; }

    public abstract T Read<T>(Func<Work, T> read);

    /// <summary>When it returns, the change is on the disk. When it throws, nothing has changed.</summary>
    public abstract T Write<T>(Func<Work, T> change);

    public void Write(Action<Work> change) => Write(work =>
    {
        change(work);
        return true;
    });

    /// <summary>A copy of everything, while servers go on.</summary>
    public abstract void CopyTo(string file);

    public abstract void Dispose();
}
