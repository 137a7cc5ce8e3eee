using Player;
using static QuayMeadow.Game.MembershipChange;

namespace QuayMeadow.Game.Tests;

/// <summary>Every way into a cooperative and out of it, in whatever order the server tells.</summary>
public class MembershipTests
{
    private const int Me = 100, Robin = 101;

    // what is known, what is told, and what is known then: own | other | visited cooperative, each with its members; "-" is none
    [Theory]
    [InlineData("-|-|-", "reply 0", "0|-|-", Shown)]                                         // the first answer, to somebody who is in none
    [InlineData("-|-|-", "reply 7 me", "7 me|-|-", Joined | Shown)]                          // and to a member
    [InlineData("0|-|-", "reply 7 me", "7 me|-|-", Joined | Shown)]                          // founded or joined
    [InlineData("7 me|-|-", "reply 7 me robin", "7 me robin|-|-", Shown)]
    [InlineData("7 me|-|-", "reply 0", "0|-|-", Lost | Shown)]                               // left
    [InlineData("7 me|-|-", "reply 8 robin", "7 me|8 robin|-", Shown)]                       // looks at another one
    [InlineData("7 me|-|-", "reply 8", "7 me|8|-", Shown)]                                   // which has nobody in it
    [InlineData("7 me|-|-", "reply 7 robin", "0|7 robin|-", Lost | Shown)]                   // sent away while the line was down
    [InlineData("7 me|-|-", "reply 8 me", "8 me|-|-", Lost | Joined | Shown)]                // and taken in elsewhere
    [InlineData("7 me|-|-", "guest 8", "7 me|-|8", None)]                                    // somebody else's flag
    [InlineData("7 me|-|-", "guest 0", "7 me|-|0", None)]
    [InlineData("7 me|-|-", "guest 7 me robin", "7 me robin|-|-", Shown)]
    [InlineData("7 me|-|-", "list 7 me robin", "7 me robin|-|-", Shown)]                     // somebody has come
    [InlineData("7 me|-|-", "list 7 robin", "0|-|-", Lost | Shown)]                          // sent away, or left as a guest elsewhere
    [InlineData("7 me|-|-", "list 7", "0|-|-", Lost | Shown)]                                // given up
    [InlineData("7 me|-|-", "list 8 me", "7 me|-|-", None)]                                  // too late
    [InlineData("0|-|-", "list 7 me", "0|-|-", TakenIn)]
    [InlineData("-|-|-", "list 7 me", "-|-|-", TakenIn)]
    [InlineData("0|-|-", "list 7 robin", "0|-|-", None)]
    public void What_is_told_decides_where_the_player_belongs(string before, string told, string after, MembershipChange change)
    {
        var known = before.Split('|').Select(Read).ToArray();
        var membership = new Membership(known[0], known[1], known[2]);
        var (kind, club) = (told.Split(' ')[0], Read(told[(told.IndexOf(' ') + 1)..])!);
        var list = new CooperativeMemberList { CooperativeId = club.Id };
        list.CooperativeMembers.AddRange(club.CooperativeMembers);
        var (next, changed) = kind == "list" ? membership.After(list, Me) : membership.After(club, Me, visiting: kind == "guest");
        Assert.Equal((after, change), ($"{Show(next.Own)}|{Show(next.Other)}|{Show(next.Visited)}", changed));
        Assert.Equal(before, string.Join('|', known.Select(Show)));
    }

    private static Cooperative? Read(string text)
    {
        if (text == "-") return null;
        string[] words = text.Split(' ');
        var club = new Cooperative { Id = int.Parse(words[0]) };
        club.CooperativeMembers.AddRange(words.Skip(1).Select(static it => new CooperativeMember { UserId = it == "me" ? Me : Robin }));
        return club;
    }

    private static string Show(Cooperative? club) => club == null ? "-" : string.Join(' ', [$"{club.Id}", .. club.CooperativeMembers.Select(static it => it.UserId == Me ? "me" : "robin")]);
}
