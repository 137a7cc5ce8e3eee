using System.Globalization;
using System.Text;
using System.Text.Json;

namespace QuayMeadow.Engine;

/// <summary>
/// The small things that this device remembers: settings, seen marks, positions. They live in memory and reach the disk a
/// moment later. For the main thread alone.
/// </summary>
public static class Prefs
{
    private static Dictionary<string, string> values = [];
    private static string? path;
    private static bool changed;
    private static bool troubleTold;
    private static double nextWrite;

    internal static Task Writing { get; private set; } = Task.CompletedTask;

    /// <summary>Reads the file. Without one, the values last as long as the process.</summary>
    public static void Open(string? file)
    {
        Save();
        values = [];
        path = file;
        nextWrite = 0;
        troubleTold = false;
        if (file == null || !File.Exists(file))
            return;
        try
        {
            var text = File.ReadAllText(file);
            if (!Parse(text))
            {
                var aside = $"{file}.{DateTime.UtcNow:yyyyMMdd-HHmmss}.damaged";
                File.Move(file, aside, overwrite: true);
                Log.Warning($"Settings are damaged and start afresh; the old ones are kept in {aside}");
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            path = null;    // what could not be read or put aside must not be replaced
            Log.Warning($"Settings cannot be read and will not be kept: {e.Message}");
        }
    }

    private static bool Parse(string text)
    {
        try
        {
            values = Json.Read<Dictionary<string, string>>(text);
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    public static string GetString(string key, string fallback = "") => values.GetValueOrDefault(key) ?? fallback;

    /// <summary>The number under the key; the fallback also when something else than a whole number is there.</summary>
    public static int GetInt(string key, int fallback = 0) =>
        values.TryGetValue(key, out var text) && int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : fallback;

    public static float GetFloat(string key, float fallback = 0) =>
        values.TryGetValue(key, out var text) && float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : fallback;

    public static bool Has(string key) => values.ContainsKey(key);

    public static void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public static void SetFloat(string key, float value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public static void SetString(string key, string value)
    {
        if (values.TryGetValue(key, out var old) && old == value)
            return;
        values[key] = value;
        changed = true;
    }

    public static void Delete(string key) => changed |= values.Remove(key);

    /// <summary>Called every frame: writes what has changed, at most once a second and on another thread.</summary>
    public static void Flush(double now)
    {
        if (!changed || now < nextWrite || !Writing.IsCompleted)
            return;
        nextWrite = now + 1;
        changed = false;
        Writing = WriteAside(path, new Dictionary<string, string>(values));
    }

    /// <summary>Returns when everything is on the disk: for pause and quit.</summary>
    public static void Save()
    {
        Writing.Wait();
        if (changed)
            Write(path, values);
        changed = false;
    }

    // apart from Flush, which must not allocate in the many frames that have nothing to write
    private static Task WriteAside(string? file, Dictionary<string, string> content) => Task.Run(() => Write(file, content));

    /// <summary>Whatever happens on the way, the file is either the old one or the new one, whole.</summary>
    private static void Write(string? file, Dictionary<string, string> content)
    {
        if (file == null)
            return;
        try
        {
            var fresh = file + ".new";
            using (var stream = File.Create(fresh))
            {
                stream.Write(Encoding.UTF8.GetBytes(Json.Write(content, pretty: true)));
                stream.Flush(flushToDisk: true);
            }
            File.Move(fresh, file, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            if (!troubleTold)
                Log.Warning($"Settings are not kept: {e.Message}");
            troubleTold = true;
        }
    }
}
