using System.Globalization;

namespace QuayMeadow.Game;

/// <summary>Texts and stored values that every feature needs.</summary>
public static class UtilsFunc
{
    private static readonly CultureInfo Fixed = CultureInfo.InvariantCulture;
    private static readonly Dictionary<string, string> unit_words = [];
    // the timer that counts in a text
    private static readonly Dictionary<Label, int> label_timer_map = [];

    /// <summary>The text of a key in the player's language, filled with arguments; a key without a text shows itself.</summary>
    public static string I18n(string key, params object[] args) => Fill(i18nConfig.GetRow(key), key, args);

    /// <summary>The same for the few texts that are needed before the tables are there.</summary>
    public static string I18nLogin(string key, params object[] args) => Fill(i18nLoginConfig.GetRow(key), key, args);

    /// <summary>"1 day 2 hours": the parts that are not 0, the largest first.</summary>
    /// <param name="limit">how many parts at most; 0 for all</param>
    public static string FormatH2M2S2Trim(int time, int limit)
    {
        var span = TimeSpan.FromSeconds(Math.Max(0, time));
        int parts = 0;
        string text = "";
        Add(span.Days, "item.finish.time.day");
        Add(span.Hours, "item.finish.time.hour");
        Add(span.Minutes, "item.finish.time.minute");
        Add(span.Seconds, "item.finish.time.second");
        return text.TrimEnd();

        void Add(int count, string unit)
        {
            if (count == 0 || limit > 0 && parts == limit) return;
            parts++;
            // the language says where blanks belong; a bare word has them on both sides
            string word = Unit(unit);
            text += word.Contains("{0}") ? string.Format(Fixed, word, count) : $"{count} {word} ";
        }
    }

    /// <summary>"1:05" or "2:01:05"; from a day on days, hours and minutes with their words.</summary>
    public static string formatH2M2S2Timer(int time)
    {
        var span = TimeSpan.FromSeconds(time);
        if (span.Days > 0) return $"{span.Days}{Unit("timetask.deadline.day")}{span.Hours:D2}{Unit("timetask.deadline.hour")}{span.Minutes:D2}{Unit("timetask.deadline.minute")}";
        return span.Hours > 0 ? $"{span.Hours}:{span.Minutes:D2}:{span.Seconds:D2}" : $"{span.Minutes}:{span.Seconds:D2}";
    }

    /// <summary>The day, or the clock time when it is today and <paramref name="cur_day_show"/> is set.</summary>
    public static string GetDateString(int time, bool cur_day_show)
    {
        var date = Local(time);
        bool today = cur_day_show && date.Date == Local(TimeManager.Instance.GetServerTime()).Date;
        return today ? date.ToString("HH:mm", Fixed) : WriteDate(date);
    }

    /// <summary>As everything is dated that people write: letters, cards, the guestbook, the chat.</summary>
    public static string WriteDate(DateTime date) => Write(date, "date.letter", "{1:00}/{2:00} {0}");

    public static string GetDateStringDayOnly(int time) => Write(Local(time), "date.day", "{2:00}.{1:00}");
    public static string GetDateStringYearMonDay(int time) => Write(Local(time), "date.full", "{0}-{1:00}-{2:00}");
    public static string GetDateStringWithDuring(int time, int end_time) => $"{GetDateStringDayOnly(time)}-{GetDateStringDayOnly(end_time)}";

    // values of the player who is logged in: several accounts share a device
    public static void SetInt(string key, int value) => Prefs.SetInt(OfUser(key), value);
    public static int GetInt(string key, int defaultValue = 0) => Prefs.GetInt(OfUser(key), defaultValue);
    public static void SetString(string key, string value) => Prefs.SetString(OfUser(key), value);
    public static string GetString(string key) => Prefs.GetString(OfUser(key), "");
    public static void SetFloat(string key, float value) => Prefs.SetFloat(OfUser(key), value);
    public static float GetFloat(string key, float default_value = 0) => Prefs.GetFloat(OfUser(key), default_value);

    /// <summary>Counts a text up or down to a whole number. A new count takes the place of one that is still running.</summary>
    /// <param name="lbl_text">the text</param>
    /// <param name="cur_value">where it starts</param>
    /// <param name="end_value">where it ends</param>
    /// <param name="time">seconds</param>
    /// <param name="text_suffix">follows the number</param>
    public static void DoTextNumberAnimate(Label? lbl_text, int cur_value, int end_value, float time, string text_suffix) =>
        Count(lbl_text, cur_value, end_value, time, value => Math.Floor(value).ToString(Fixed) + text_suffix);

    /// <inheritdoc cref="DoTextNumberAnimate(Label, int, int, float, string)"/>
    /// <param name="float_num">decimals that are shown</param>
    public static void DoTextNumberAnimate(Label? lbl_text, float cur_value, float end_value, int float_num, float time, string text_suffix) =>
        Count(lbl_text, cur_value, end_value, time, value => value.ToString("F" + float_num, Fixed) + text_suffix);

    public static void ClearTimerMap() => label_timer_map.Clear();

    /// <param name="text">3, 4, 6 or 8 hexadecimal digits without a #</param>
    public static Colour ParseColor(string text, Colour fail)
    {
        if (text.Length is 3 or 4) text = string.Concat(text.Select(digit => new string(digit, 2)));
        return Colour.TryParse("#" + text, out var colour) ? colour : fail;
    }

    /// <summary>The words are looked up again in the language after the restart.</summary>
    public static void ClearOnRestart() => unit_words.Clear();

    private static void Count(Label? label, double from, double to, float time, Func<double, string> write)
    {
        if (!label.Alive()) return;
        if (label_timer_map.Remove(label, out int running)) TimerManager.Instance.DestroyTimer(running);
        double value = time > 0 ? from : to, rate = time > 0 ? (to - from) / time : 0;
        int id = 0;
        // a little longer, for the last frame to reach the end
        id = label_timer_map[label] = TimerManager.Instance.RepeatCallFunc(Step, 0, time + 0.2f, null, End);

        void Step(float elapsed)
        {
            value += rate * elapsed;
            value = rate > 0 ? Math.Min(value, to) : Math.Max(value, to);
            label.Text = write(value);
        }

        void End()
        {
            // a count that was replaced also ends, and must not write over the new one
            if (label_timer_map.GetValueOrDefault(label) != id) return;
            label_timer_map.Remove(label);
            label.Text = write(to);
        }
    }

    private static string Fill(string? text, string key, object[] args)
    {
        if (string.IsNullOrEmpty(text)) return key;
        text = text.Replace("\\n", "\n");
        try { return string.Format(Fixed, text, args); }
        catch (FormatException)
        {
            Logger.LogWarning($"{key} does not fit its {args.Length} arguments: {text}");
            return text;
        }
    }

    private static string Unit(string key) =>
        unit_words.TryGetValue(key, out var word) ? word : unit_words[key] = i18nConfig.GetRow(key) is { Length: > 0 } text ? text : key;

    /// <param name="date">what is written</param>
    /// <param name="key">the text that puts year, month and day in the language's order</param>
    /// <param name="usual">for a language without one</param>
    private static string Write(DateTime date, string key, string usual) =>
        string.Format(Fixed, i18nConfig.GetRow(key) is { Length: > 0 } text ? text : usual, date.Year, date.Month, date.Day);

    /// <summary>The same moment where the player is.</summary>
    internal static DateTime Local(int time) => TimeZoneInfo.ConvertTimeFromUtc(DateTime.UnixEpoch.AddSeconds(time), TimeZoneInfo.Local);

    private static string OfUser(string key) => NetworkManager.Instance.UserID.ToString(Fixed) + key;
}
