using System.Data.Common;
using System.Globalization;

namespace Velbrand.Server;

/// <summary>
/// A transaction. Values are written into a query like into any interpolated string, but they
/// reach the database as parameters, which prevents SQL injection.
/// </summary>
public sealed class Work(DbConnection connection, bool hasRowLocks) : IDisposable
{
    /// <summary>Prepared commands by their text.</summary>
    private readonly Dictionary<string, DbCommand> commands = [];

    internal DbTransaction? Transaction { get; set; }

    /// <returns>The number of changed rows.</returns>
    public int Run(FormattableString sql) => Command(sql).ExecuteNonQuery();

    public List<T> Rows<T>(FormattableString sql, Func<DbDataReader, T> read)
    {
        using DbDataReader reader = Command(sql).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
            rows.Add(read(reader));
        return rows;
    }

    public T? First<T>(FormattableString sql, Func<DbDataReader, T> read) => Rows(sql, read).FirstOrDefault();

    /// <summary>
    /// Reads a row and locks it until this transaction ends. Others may still store rows that belong to it: with a few thousand events that name a
    /// player, a stranger could keep that one from saving.
    /// </summary>
    public T? Lock<T>(FormattableString sql, Func<DbDataReader, T> read)
    {
        if (!hasRowLocks)
            return First(sql, read);
        FormattableString locking = System.Runtime.CompilerServices.FormattableStringFactory.Create(sql.Format + " FOR NO KEY UPDATE", sql.GetArguments());
        // While this waited for the row, another change may have put a new one in its place: the first look finds neither of them.
        return First(locking, read) ?? First(locking, read);
    }

    public long Number(FormattableString sql) => First(sql, static row => row.IsDBNull(0) ? 0 : Convert.ToInt64(row.GetValue(0), null));

    public void Dispose()
    {
        foreach (DbCommand command in commands.Values)
            command.Dispose();
        connection.Dispose();
    }

    private DbCommand Command(FormattableString sql)
    {
        var values = new List<object?>();
        object[] names = new object[sql.ArgumentCount];
        for (int i = 0; i < names.Length; i++)
            names[i] = sql.GetArgument(i) is string[] list ? string.Join(", ", list.Select(Add)) : Add(sql.GetArgument(i));
        string text = string.Format(null, sql.Format, names);
        if (!commands.TryGetValue(text, out DbCommand? command))
        {
            commands[text] = command = connection.CreateCommand();
            command.CommandText = text;
            for (int i = 0; i < values.Count; i++)
            {
                DbParameter parameter = command.CreateParameter();
                parameter.ParameterName = NameOf(i);
                command.Parameters.Add(parameter);
            }
        }
        command.Transaction = Transaction;
        for (int i = 0; i < values.Count; i++)
            command.Parameters[i].Value = values[i] ?? DBNull.Value;
        return command;

        string Add(object? value)
        {
            // PostgreSQL refuses texts with this character.
            values.Add(value is string text ? text.Replace("\0", "") : value);
            return NameOf(values.Count - 1);
        }

        static string NameOf(int place) => "@p" + place.ToString(CultureInfo.InvariantCulture);
    }
}
