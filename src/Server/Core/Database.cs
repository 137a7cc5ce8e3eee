using Microsoft.Data.Sqlite;

namespace QuayMeadow.Server;

/// <summary>The file that holds the accounts, the players' messages and the last answers.</summary>
internal sealed class Database : IDisposable
{
    private readonly Lock gate = new();
    private readonly SqliteConnection connection;
    private readonly Dictionary<string, SqliteCommand> commands = [];
    private SqliteTransaction? transaction;

    public Database(string file)
    {
        connection = new SqliteConnection($"Data Source={file};Pooling=False");
        connection.Open();
        // What is committed outlives the process at once. A power cut may cost the last seconds, but never tears the file.
        Run("PRAGMA journal_mode = WAL");
        Run("PRAGMA synchronous = NORMAL");
        InTransaction(() => Run("""
            CREATE TABLE IF NOT EXISTS account (user_id INTEGER PRIMARY KEY, ticket BLOB NOT NULL UNIQUE, token BLOB NOT NULL);
            CREATE TABLE IF NOT EXISTS message
                (user_id INTEGER, name TEXT, bytes BLOB NOT NULL, PRIMARY KEY (user_id, name)) WITHOUT ROWID;
            CREATE TABLE IF NOT EXISTS answer
                (user_id INTEGER, request_id TEXT, time INTEGER NOT NULL, data TEXT NOT NULL, PRIMARY KEY (user_id, request_id));
            CREATE INDEX IF NOT EXISTS answer_time ON answer (time);
            """));
    }

    /// <summary>Keeps all that the work writes, or nothing when it throws. One piece of work runs at a time.</summary>
    public T InTransaction<T>(Func<T> work)
    {
        lock (gate)
        {
            using (transaction = connection.BeginTransaction(deferred: false))
            {
                var result = work();
                transaction.Commit();
                return result;
            }
        }
    }

    /// <summary>Runs a statement with its values for $0, $1 … and gives the first column of its first row, or null.</summary>
    public object? Run(string sql, params ReadOnlySpan<object> values)
    {
        if (!commands.TryGetValue(sql, out var command))
        {
            commands[sql] = command = new SqliteCommand(sql, connection);
            for (var i = 0; i < values.Length; i++)
                command.Parameters.Add(new SqliteParameter { ParameterName = $"${i}" });
        }
        for (var i = 0; i < values.Length; i++)
            command.Parameters[i].Value = values[i];
        command.Transaction = transaction;
        return command.ExecuteScalar();
    }

    public void Dispose()
    {
        lock (gate)
            connection.Dispose();
    }
}
