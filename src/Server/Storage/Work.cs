using System.Data.Common;

namespace Velbrand.Server;

/// <summary>
/// What is asked of the database or changed in it, all of it or nothing. Values stand in the text of a query like in any other text; they
/// reach the database beside it, so that whatever somebody sends stays a value.
/// </summary>
public sealed class Work(DbConnection connection, DbTransaction? transaction, bool hasRowLocks)
{
    /// <returns>How many rows it has changed.</returns>
    public int Run(FormattableString sql)
    {
        using DbCommand command = Command(sql);
        return command.ExecuteNonQuery();
    }

    public List<T> Rows<T>(FormattableString sql, Func<DbDataReader, T> read)
    {
        using DbCommand command = Command(sql);
        using DbDataReader reader = command.ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
            rows.Add(read(reader));
        return rows;
    }

    public T? First<T>(FormattableString sql, Func<DbDataReader, T> read) => Rows(sql, read).FirstOrDefault();

    /// <summary>The row is going to be changed: whoever wants that too waits until this work is done.</summary>
    public T? Lock<T>(FormattableString sql, Func<DbDataReader, T> read) =>
        First(hasRowLocks ? System.Runtime.CompilerServices.FormattableStringFactory.Create(sql.Format + " FOR UPDATE", sql.GetArguments()) : sql, read);

    public long Number(FormattableString sql) => First(sql, static row => row.IsDBNull(0) ? 0 : Convert.ToInt64(row.GetValue(0), null));

    private DbCommand Command(FormattableString sql)
    {
        DbCommand command = connection.CreateCommand();
        command.Transaction = transaction;
        object[] names = new object[sql.ArgumentCount];
        for (int i = 0; i < names.Length; i++)
            names[i] = sql.GetArgument(i) is string[] list ? string.Join(", ", list.Select((value, place) => Add($"@p{i}_{place}", value))) : Add($"@p{i}", sql.GetArgument(i));
        command.CommandText = string.Format(null, sql.Format, names);
        return command;

        string Add(string name, object? value)
        {
            DbParameter parameter = command.CreateParameter();
            (parameter.ParameterName, parameter.Value) = (name, value ?? DBNull.Value);
            command.Parameters.Add(parameter);
            return name;
        }
    }
}
