using System.Text;

namespace QuayMeadow.Engine;

/// <summary>Where a line may end: between words, and between the characters of scripts that put no spaces between words.</summary>
internal static class LineBreaks
{
    /// <summary>A word may be parted here, and shows a hyphen only then.</summary>
    public const int SoftHyphen = 0xad;

    private const string neverFirst = "，。、；：？！）」』】》〉”’…％・ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョ,.;:?!)]}%'\"";
    private const string neverLast = "（「『【《〈“‘￥([{$'\"";
    private const string pauses = "、。！？…：；";
    private const string politePrefixes = "おご";

    public static bool Between(Rune left, Rune right)
    {
        if (IsGap(right)) return false;
        if (IsGap(left) || left.Value == SoftHyphen) return true;
        // not before a number, which may be less than nothing
        if (IsHyphen(left)) return Rune.IsLetter(right);
        return (IsWide(left) || IsWide(right)) && !Contains(neverFirst, right) && !Contains(neverLast, left) && !(IsKatakana(left) && IsKatakana(right));
    }

    /// <summary>
    /// Whether two characters of a Japanese text belong to one phrase, as far as the scripts tell: a word goes on in hiragana, with its
    /// ending and what is said of it, and the next one begins with something else.
    /// </summary>
    public static bool InPhrase(Rune left, Rune right) => !IsGap(left) && !Contains(pauses, left)
        && (IsHiragana(right) || IsKanji(right) && (IsKanji(left) || Rune.IsDigit(left)) || Contains(politePrefixes, left));

    /// <summary>Only Japanese has them.</summary>
    public static bool IsKana(Rune character) => IsHiragana(character) || IsKatakana(character);

    private static bool IsHiragana(Rune character) => character.Value is > 0x3040 and < 0x30a0;

    private static bool IsKatakana(Rune character) => character.Value is > 0x30a0 and < 0x30ff and not '・';

    private static bool IsKanji(Rune character) => character.Value is >= 0x3400 and < 0xa000 or '々';

    private static bool IsGap(Rune character) => character.Value is ' ' or '\t' or 0x200b or 0x3000;

    private static bool IsHyphen(Rune character) => character.Value is '-' or 0x2010 or >= 0x2012 and <= 0x2014;

    /// <summary>Korean, from 0xac00 on, parts its words as English does.</summary>
    private static bool IsWide(Rune character) => character.Value is >= 0x2e80 and < 0xac00 and not (>= 0x3130 and < 0x3190) or >= 0xf900 and < 0xfb00 or >= 0xff00 and < 0xfff0 or >= 0x1f000;

    private static bool Contains(string set, Rune character) => character.IsBmp && set.Contains((char)character.Value);
}
