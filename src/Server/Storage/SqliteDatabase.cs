using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Velbrand.Server;

/// <summary>
/// A database in a file. A disk needs some milliseconds to be sure of a change, and only one can be made at a time, so changes that come
/// meanwhile share the next turn: one thread makes them all and then waits for the disk once.
/// </summary>
internal sealed class SqliteDatabase : Database
{
    public const string FileName = "velbrand.db";
    private const int MostTogether = 500;

    private readonly string address;
    private readonly SqliteConnection connection;
    private readonly Work writing;
    private readonly ConcurrentBag<Work> readers = [];
    private readonly BlockingCollection<Change> waiting = [];
    private readonly Thread writer;

    public SqliteDatabase(string file)
    {
        DropForeignChanges(file);
        address = new SqliteConnectionStringBuilder { DataSource = file, ForeignKeys = true, Pooling = false }.ToString();
        connection = new SqliteConnection(address);
        try
        {
            connection.Open();
            using SqliteCommand command = connection.CreateCommand();
            // With FULL a change survives a power cut as well; with secure_delete nothing of a deleted player stays in the file.
            command.CommandText = "PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA secure_delete = ON;" + Schema.Text("BLOB");
            command.ExecuteNonQuery();
        }
        catch (SqliteException fault)
        {
            connection.Dispose();
            throw new IOException($"{file}: {fault.Message}", fault);
        }
        writing = new Work(connection, hasRowLocks: false);
        writer = new Thread(Work) { IsBackground = true, Name = nameof(SqliteDatabase) };
        writer.Start();
    }

    /// <summary>
    /// A killed server leaves its last changes in a file beside the database. They would ruin a copy that was restored since then, which is known by
    /// its header: no server has written to it yet.
    /// </summary>
    private static void DropForeignChanges(string file)
    {
        const int JournalMode = 18, OfCopy = 1;
        string changes = file + "-wal";
        if (!File.Exists(file) || !File.Exists(changes))
            return;
        using (var database = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete))
        {
            database.Position = JournalMode;
            if (database.ReadByte() != OfCopy)
                return;
        }
        File.Delete(changes);
        File.Delete(file + "-shm");
    }

    public override int Places => 100;

    public override T Read<T>(Func<Work, T> read)
    {
        if (!readers.TryTake(out Work? reader))
        {
            var another = new SqliteConnection(address);
            another.Open();
            reader = new Work(another, hasRowLocks: false);
        }
        try
        {
            return read(reader);
        }
        finally
        {
            readers.Add(reader);
        }
    }

    public override T Write<T>(Func<Work, T> change)
    {
        T result = default!;
        var order = new Change(work => result = change(work));
        waiting.Add(order);
        order.Done.Task.GetAwaiter().GetResult();
        return result;
    }

    public override void CopyTo(string file)
    {
        if (File.Exists(file))
            throw new IOException($"{file} is there already");
        // The disk may be full before the copy is whole.
        string half = file + ".half";
        File.Delete(half);
        try
        {
            Read(work => work.Run($"VACUUM INTO {half}"));
            File.Move(half, file);
        }
        finally
        {
            File.Delete(half);
            File.Delete(half + "-journal");
        }
    }

    public override void Dispose()
    {
        waiting.CompleteAdding();
        writer.Join();
        writing.Dispose();
        foreach (Work reader in readers)
            reader.Dispose();
    }

    private void Work()
    {
        var together = new List<Change>();
        foreach (Change first in waiting.GetConsumingEnumerable())
        {
            together.Clear();
            together.Add(first);
            while (together.Count < MostTogether && waiting.TryTake(out Change? next))
                together.Add(next);
            Exception? refused = Commit(together);
            foreach (Change change in together)
                change.End(refused);
        }
    }

    private Exception? Commit(List<Change> together)
    {
        const string Before = "before";
        try
        {
            using SqliteTransaction transaction = connection.BeginTransaction();
            writing.Transaction = transaction;
            foreach (Change change in together)
            {
                transaction.Save(Before);
                if (!change.Run(writing))
                    transaction.Rollback(Before);
                transaction.Release(Before);
            }
            transaction.Commit();
            return null;
        }
        catch (Exception fault) when (fault is SqliteException or InvalidOperationException)
        {
            // The disk is full, or it fails.
            return fault;
        }
    }

    private sealed class Change(Action<Work> run)
    {
        private Exception? fault;

        public TaskCompletionSource Done { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

        /// <summary>Runs one change; if it fails, the others are not affected.</summary>
        public bool Run(Work work)
        {
            try
            {
                run(work);
                return true;
            }
            catch (Exception thrown)
            {
                fault = thrown;
                return false;
            }
        }

        public void End(Exception? refused)
        {
            if ((fault ?? refused) is { } reason)
                Done.SetException(reason);
            else
                Done.SetResult();
        }
    }
}
