using System.Globalization;
using Player;

namespace QuayMeadow.Game;

// How letters, names and numbers are shown.
public sealed partial class MessageBoardDataManager
{
    /// <summary>How much of a text is seen at once: of a name, in the player's own list, and of all names of those who like it.</summary>
    public const int max_name_length = 12, max_desc_length = 70, max_praise_name = 40;

    private const string UnknownSentence = "预设范本ID错误";

    public static string GetMessageText(BoardMessage message) =>
        message.MessageType == FreeMessage ? message.MessageContent : GetFastMessageString(message.MessageContent);

    /// <summary>A ready sentence with the word in its gap.</summary>
    /// <param name="word_id">the ids of both, joined by "|"</param>
    public static string GetFastMessageString(string word_id) =>
        ReadTemplate(word_id) is var (sentence_id, filling_id) && MessageBoardTemplateConfig.GetRow(sentence_id) is { } sentence
            && MessageBoardTemplateConfig.GetRow(filling_id) is { } word ? UtilsFunc.I18n(sentence.word, UtilsFunc.I18n(word.word)) : UnknownSentence;

    /// <summary>The ids of the sentence and of the word; null when it says no such thing.</summary>
    public static (int Sentence, int Word)? ReadTemplate(string content) =>
        content.Split('|') is [var first, var second] && int.TryParse(first, CultureInfo.InvariantCulture, out int sentence)
            && int.TryParse(second, CultureInfo.InvariantCulture, out int word) ? (sentence, word) : null;

    /// <summary>As many whole characters as have room, and three points for the rest. Chinese ones need twice the room.</summary>
    public static string GetOmitString(string input_str, int max_leng)
    {
        int end = 0;
        for (int room = max_leng; end < input_str.Length;)
        {
            int length = StringInfo.GetNextTextElementLength(input_str, end);
            room -= Weigh(input_str.AsSpan(end, length));
            if (room < 0) return $"{input_str[..end]}...";
            end += length;
        }
        return input_str;
    }

    /// <summary>Says who likes what the player has written, as long as there is room for names.</summary>
    public string NewPraiseMemberName()
    {
        string[] names = message_total_info?.NewLikeUserName.Split(',', StringSplitOptions.RemoveEmptyEntries) ?? [];
        if (names.Length == 0) return "";
        if (names is [var only]) return UtilsFunc.I18n("messageboard.ui.title32", GetOmitString(only, max_praise_name));
        int shown = 1;
        while (shown < names.Length && Weigh(string.Join(',', names[..(shown + 1)])) <= max_praise_name) shown++;
        string text = string.Join(", ", names[..shown]);
        return shown == names.Length ? UtilsFunc.I18n("messageboard.ui.title32", text) : UtilsFunc.I18n("messageboard.ui.title31", $"{text}...");
    }

    public static string PraiseNumFormat(int num)
    {
        var (unit, sign) = num switch { < 1000 => (1m, ""), < 1_000_000 => (1000m, "K"), _ => (1_000_000m, "M") };
        return Math.Round(num / unit, 2).ToString("0.##", CultureInfo.InvariantCulture) + sign;
    }

    private static int Weigh(ReadOnlySpan<char> text)
    {
        int weight = 0;
        foreach (char letter in text) weight += letter <= 127 ? 1 : 2;
        return weight;
    }
}
