using Microsoft.Data.Sqlite;

namespace QuayMeadow.Server;

/// <summary>
/// The players' file as it was at the last good start lies beside it. When the file is lost, nobody goes on without it unasked:
/// neither with the copy, which is older, nor anew.
/// </summary>
internal static class SafetyCopy
{
    private const string Extension = ".copy", AnyPlayer = "SELECT 1 FROM account";

    /// <exception cref="LostPlayersException">The file is missing, or damaged, and <see cref="GameServerOptions.GoesOnWithout"/> it is not yet wanted.</exception>
    public static Database Open(string file, GameServerOptions options)
    {
        var copy = new FileInfo(file + Extension);
        Exception? cause = null;
        if (new FileInfo(file) is { Exists: true, Length: > 0 } || !copy.Exists && !options.HasPlayers)
        {
            try
            {
                var database = Database.Open(file);
                // whoever takes away the log beside it takes away what is new in it, at worst all
                if (!copy.Exists || database.Run(AnyPlayer) != null)
                    return database;
                database.Dispose();
            }
            catch (UnreadableDatabaseException error) when (error.IsDamaged && IsWhole(copy))
            {
                cause = error;
            }
        }
        var isWhole = IsWhole(copy);
        if (!options.GoesOnWithout)
            throw new LostPlayersException(file, isWhole ? copy.LastWriteTime : null, cause);
        if (isWhole)
            PutBack(file);
        else if (copy.Exists)
            copy.MoveTo($"{copy.FullName}.damaged", overwrite: true);
        return Database.Open(file);
    }

    /// <summary>Takes its time on a connection of its own, and stops nobody from playing.</summary>
    public static void Take(string file)
    {
        var aside = file + Extension + ".new";
        try
        {
            using (var connection = Database.Connect(file))
            {
                connection.Open();
                // a file without players must not replace one that had some
                if (Run(connection, AnyPlayer) == null)
                    return;
                File.Delete(aside);
                Run(connection, "VACUUM INTO $0", aside);
            }
            using (var written = File.OpenWrite(aside))
                written.Flush(flushToDisk: true);
            File.Move(aside, file + Extension, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or SqliteException)
        {
            Console.Error.WriteLine($"There is no new copy of {file}: {error.Message}");
        }
    }

    private static bool IsWhole(FileInfo copy)
    {
        if (!copy.Exists)
            return false;
        try
        {
            using var connection = Database.Connect(copy.FullName, SqliteOpenMode.ReadOnly);
            connection.Open();
            return Run(connection, "PRAGMA quick_check(1)") is "ok" && Run(connection, AnyPlayer) != null;
        }
        catch (SqliteException)
        {
            return false;
        }
    }

    /// <summary>What is left of the file is kept: somebody may know how to read it.</summary>
    private static void PutBack(string file)
    {
        foreach (var part in (ReadOnlySpan<string>)["", "-wal", "-shm"])
        {
            if (File.Exists(file + part))
                File.Move(file + part, $"{file}.damaged{part}", overwrite: true);
        }
        File.Move(file + Extension, file);
    }

    private static object? Run(SqliteConnection connection, string sql, params ReadOnlySpan<string> values)
    {
        using var command = new SqliteCommand(sql, connection);
        for (var i = 0; i < values.Length; i++)
            command.Parameters.AddWithValue($"${i}", values[i]);
        return command.ExecuteScalar();
    }
}

/// <summary>The players' file is missing or damaged.</summary>
public sealed class LostPlayersException(string file, DateTime? copied, Exception? cause) : Exception($"{file} is missing or damaged", cause)
{
    public string File => file;

    /// <summary>When the copy was made that could take its place; null when there is none.</summary>
    public DateTime? Copied => copied;
}
