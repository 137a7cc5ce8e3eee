using Microsoft.Data.Sqlite;

namespace QuayMeadow.Server;

/// <summary>The file that holds the accounts, the players' messages and the last answers.</summary>
internal sealed class Database : IDisposable
{
    /// <summary>What SQLite says of a disk without room, and of files that it can make nothing of.</summary>
    public const int Full = 13, Damaged = 11, NoDatabase = 26;
    private const int Denied = 3, CannotOpen = 14;

    private readonly Lock gate = new();
    private readonly SqliteConnection connection;
    private readonly Dictionary<string, SqliteCommand> commands = [];
    private SqliteTransaction? transaction;

    private Database(string file)
    {
        connection = Connect(file);
        connection.Open();
        // nothing is written into a file that is damaged
        if (Run("PRAGMA quick_check(1)") is not "ok")
            throw new SqliteException($"{file} is damaged", Damaged);
        // What is committed outlives the process at once. A power cut may cost the last seconds, but never tears the file.
        Run("PRAGMA journal_mode = WAL");
        Run("PRAGMA synchronous = NORMAL");
        InTransaction(() =>
        {
            Run("""
                CREATE TABLE IF NOT EXISTS account (user_id INTEGER PRIMARY KEY, ticket BLOB NOT NULL UNIQUE, token BLOB NOT NULL);
                CREATE TABLE IF NOT EXISTS message (user_id INTEGER, name TEXT, bytes BLOB NOT NULL, PRIMARY KEY (user_id, name)) WITHOUT ROWID;
                CREATE TABLE IF NOT EXISTS answer
                    (user_id INTEGER, request_id TEXT, time INTEGER NOT NULL, data TEXT NOT NULL, PRIMARY KEY (user_id, request_id));
                CREATE INDEX IF NOT EXISTS answer_time ON answer (time);
                CREATE TABLE IF NOT EXISTS clock (id INTEGER PRIMARY KEY, time INTEGER NOT NULL, machine INTEGER NOT NULL);
                """);
            // an older server wrote down with each message when it was kept, by a clock that could be put back
            if (Run("SELECT 1 FROM pragma_table_info('message') WHERE name = 'time'") != null)
            {
                Run("INSERT OR REPLACE INTO clock SELECT 0, max(time), max(time) FROM message HAVING max(time) > 0");
                Run("ALTER TABLE message DROP COLUMN time");
            }
            return RowTables.Create(this);
        });
    }

    /// <summary>Whatever characters are in the path.</summary>
    public static SqliteConnection Connect(string file, SqliteOpenMode mode = SqliteOpenMode.ReadWriteCreate) =>
        new(new SqliteConnectionStringBuilder { DataSource = file, Mode = mode, Pooling = false }.ToString());

    /// <exception cref="UnreadableDatabaseException">The file is damaged, or this user may not read it.</exception>
    public static Database Open(string file)
    {
        try
        {
            return new Database(file);
        }
        catch (SqliteException error) when (error.SqliteErrorCode is Denied or Damaged or CannotOpen or NoDatabase)
        {
            throw new UnreadableDatabaseException(file, error);
        }
    }

    /// <summary>Keeps all that the work writes, or nothing when it throws. One piece of work runs at a time.</summary>
    /// <param name="kept">Runs before the next piece of work: whoever is told of both hears of the later one last.</param>
    public T InTransaction<T>(Func<T> work, Action<T>? kept = null)
    {
        lock (gate)
        {
            using var begun = transaction = connection.BeginTransaction(deferred: false);
            try
            {
                var result = work();
                begun.Commit();
                kept?.Invoke(result);
                return result;
            }
            finally
            {
                transaction = null;
            }
        }
    }

    /// <summary>Runs a statement with its values for $0, $1 … and gives the first column of its first row, or null.</summary>
    public object? Run(string sql, params ReadOnlySpan<object> values) => Prepare(sql, values).ExecuteScalar();

    /// <summary>Runs a query with its values for $0, $1 … and gives what is read from each row.</summary>
    public List<T> Read<T>(string sql, Func<SqliteDataReader, T> read, params ReadOnlySpan<object> values)
    {
        var rows = new List<T>();
        using var reader = Prepare(sql, values).ExecuteReader();
        while (reader.Read()) rows.Add(read(reader));
        return rows;
    }

    public void Dispose()
    {
        lock (gate)
            connection.Dispose();
    }

    private SqliteCommand Prepare(string sql, ReadOnlySpan<object> values)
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
        return command;
    }
}

/// <summary>The players' file is there, but it cannot be used. It is left as it is.</summary>
public sealed class UnreadableDatabaseException(string file, Exception cause) : Exception($"{file} cannot be used: {cause.Message}", cause)
{
    public string File => file;

    public bool IsDamaged => InnerException is SqliteException { SqliteErrorCode: Database.Damaged or Database.NoDatabase };
}
