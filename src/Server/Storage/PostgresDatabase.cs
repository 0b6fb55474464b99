using System.Data.Common;
using System.Net.Sockets;
using Npgsql;

namespace Velbrand.Server;

/// <summary>A database that any number of servers share. Each change locks the rows that it is about.</summary>
internal sealed class PostgresDatabase : Database
{
    private const int MostTries = 10;

    /// <summary>Two servers that start together make the tables one after the other.</summary>
    private const long SchemaLock = 7_031_987;

    /// <summary>
    /// PostgreSQL allows a hundred connections by default, and several servers share them. When the machine of one goes dark in the middle of a
    /// change, the others would wait two hours for its rows: the change ends after 15 s, so that their own is still in time. On the way to a rented
    /// database, a connection that is quiet for four minutes can be forgotten without a word, and the next player would wait half a minute for it: it
    /// is closed after one. Settings in the address override these. No statement is prepared: behind a connection pooler, its name could mean another
    /// server's, such as one that deletes.
    /// </summary>
    private const string Defaults = "Maximum Pool Size=30;Connection Idle Lifetime=60;Timeout=60;Options=-c idle_in_transaction_session_timeout=15000;";

    private readonly NpgsqlDataSource source;

    public PostgresDatabase(string address)
    {
        try
        {
            source = NpgsqlDataSource.Create(Defaults + address);
            Write(static work =>
            {
                work.Number($"SELECT 1 FROM pg_advisory_xact_lock({SchemaLock})");
                CheckEncoding(work);
                work.Run(System.Runtime.CompilerServices.FormattableStringFactory.Create(Schema.Text("BYTEA")));
            });
        }
        catch (Exception fault) when (fault is ArgumentException or DbException or SocketException)
        {
            source?.Dispose();
            // The message alone, such as "Name or service not known", would not say which option is meant.
            throw new IOException($"--database: {fault.Message}\nAn address looks like this: \"Host=localhost;Username=velbrand;Password=…\"", fault);
        }
    }

    /// <summary>
    /// In most encodings, whoever has a Russian or Chinese name could never save. The operator learns it before players come: a database that has
    /// some is not turned away.
    /// </summary>
    private static void CheckEncoding(Work work)
    {
        string? encoding = work.First($"""
            SELECT pg_encoding_to_char(encoding)::TEXT FROM pg_database WHERE datname = current_database()
                AND pg_encoding_to_char(encoding) NOT IN ('UTF8', 'SQL_ASCII') AND to_regclass('players') IS NULL
            """, static row => row.GetString(0));
        if (encoding is not null)
            throw new IOException($"--database: it is encoded in {encoding}, which lacks the letters of many names. Create it with --encoding=UTF8 --template=template0");
    }

    public override int Places => new NpgsqlConnectionStringBuilder(source.ConnectionString).MaxPoolSize;

    public override T Read<T>(Func<Work, T> read)
    {
        using var work = new Work(source.OpenConnection(), hasRowLocks: true);
        return read(work);
    }

    public override T Write<T>(Func<Work, T> change)
    {
        for (int tries = 1; ; tries++)
        {
            try
            {
                NpgsqlConnection connection = source.OpenConnection();
                using var work = new Work(connection, hasRowLocks: true);
                using NpgsqlTransaction transaction = connection.BeginTransaction();
                work.Transaction = transaction;
                T result = change(work);
                transaction.Commit();
                return result;
            }
            catch (PostgresException fault) when (fault.SqlState is PostgresErrorCodes.DeadlockDetected or PostgresErrorCodes.ForeignKeyViolation
                or PostgresErrorCodes.UniqueViolation && tries < MostTries)
            {
                // A deadlock, or another change has deleted or added the same meanwhile: this one was rolled back and is tried again.
            }
        }
    }

    public override void CopyTo(string file) => throw new NotSupportedException("PostgreSQL has its own program for copies: pg_dump");

    public override void Dispose() => source.Dispose();
}
