using Npgsql;
using Velbrand.Server;

namespace Velbrand.Tests;

/// <summary>
/// A database for one test: a file, or where VELBRAND_TEST_DATABASE is the address of a PostgreSQL database, tables of its own there.
/// </summary>
internal sealed class TestDatabase : IDisposable
{
    private static readonly string? shared = Environment.GetEnvironmentVariable("VELBRAND_TEST_DATABASE");

    private readonly string schema = "test_" + Guid.NewGuid().ToString("N");

    public TestDatabase()
    {
        if (shared is null)
            return;
        Run($"CREATE SCHEMA {schema}");
        Address = $"{shared};Search Path={schema}";
    }

    /// <summary>Null where the server uses the database in its folder.</summary>
    public string? Address { get; }

    public Database Open(string folder) => Database.Open(folder, Address);

    public void Dispose()
    {
        if (shared is not null)
            Run($"DROP SCHEMA {schema} CASCADE");
    }

    private static void Run(string sql)
    {
        using var connection = new NpgsqlConnection(shared + ";Pooling=false");
        connection.Open();
        using var command = new NpgsqlCommand(sql, connection);
        command.ExecuteNonQuery();
    }
}
