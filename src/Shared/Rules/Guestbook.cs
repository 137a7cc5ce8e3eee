namespace QuayMeadow.Shared;

/// <summary>How much one may write in a guestbook, and how often.</summary>
public static class Guestbook
{
    /// <summary>Lines that a book holds, where older ones make room, and that come at once.</summary>
    public const int MostLines = 100, Page = 20;

    /// <summary>So many of the lines that are liked most come first.</summary>
    public const int Loved = 3;

    /// <summary>What a line and the owner's introduction may weigh.</summary>
    public const int HeaviestLine = 320, HeaviestIntroduction = 260;

    /// <summary>Seconds between two lines of the same guest in the same book.</summary>
    public const int Wait = 300;

    /// <summary>A sign of most scripts takes more room than a Latin letter, and so it weighs more.</summary>
    public static int Weight(string text) => text.Sum(static sign => char.IsAscii(sign) && sign != '?' ? 2 : 3);
}
