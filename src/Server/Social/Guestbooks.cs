using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A line in the guestbook of an island.</summary>
/// <param name="Text">What a player has written. Of a neighbour only the occasion: they say it in the language of whoever reads.</param>
/// <param name="About">What a neighbour talks about: a building, or a level.</param>
[Rows(key: nameof(Id), $"{nameof(Owner)}, {nameof(Time)}")]
internal sealed record GuestLine(int Id, int Owner, int UserId, string Text, int About, int Time, int Likes);

/// <summary>When a guest wrote in somebody's book last, even if the line is gone.</summary>
[Rows(key: $"{nameof(Owner)}, {nameof(UserId)}")]
internal sealed record GuestVisit(int Owner, int UserId, int Time);

/// <summary>Whoever comes by an island may leave a line there.</summary>
internal static class Guestbooks
{
    /// <summary>So much had been written in the neighbours' books before anybody looked.</summary>
    private const int DaysBefore = 14;

    /// <param name="count">how many lines the client has already</param>
    [ServerAction("social_get_messages")]
    public static void Show(Call call, int to_user_id, int count)
    {
        var owner = call.Of(to_user_id);
        if (owner == call) call.Get<SocialLike>(Likes.Key).IsNewMessage = false;
        if (Neighbours.Find(to_user_id) != null) owner.LetNeighboursWrite();
        var lines = call.Rows<GuestLine>().Where($"Owner = {to_user_id} ORDER BY Time DESC, Id DESC LIMIT {Guestbook.MostLines}");
        var loved = lines.Where(it => it.UserId != call.UserId && it.Likes > 0).OrderByDescending(static it => it.Likes).Take(Guestbook.Loved).ToHashSet();
        // as the client shows them: the player's own, those that are liked most, and the newest
        var page = lines.OrderByDescending(it => it.UserId == call.UserId).ThenByDescending(loved.Contains).Skip(count).Take(Guestbook.Page);
        // an empty list would say that there is nothing more
        foreach (var line in page) call.Reply<SocialLikeMessageList>("social_like_message_list").SocialLikeMessages.Add(call.Tell(line));
    }

    [ServerAction("social_send_messages")]
    public static void Write(Call call, int to_user_id, string message)
    {
        var owner = call.Of(to_user_id);
        string text = call.Readable(message);
        call.Require(owner != call, "Nobody is a guest at home");
        call.Require(Guestbook.Weight(text) <= Guestbook.HeaviestLine, "No line is that long");
        call.Require(call.Rows<GuestLine>().Count($"Owner = {to_user_id} AND UserId = {call.UserId}") == 0, "Each guest has one line");
        call.Require(call.LastVisitTo(to_user_id) + Guestbook.Wait <= call.Now, "One line at a time");
        call.Rows<GuestVisit>().Keep(new(to_user_id, call.UserId, call.Now));
        owner.AddLine(call.UserId, text, 0, call.Now);
    }

    /// <summary>Guests take back their own, owners whatever they do not want to have there.</summary>
    [ServerAction("social_del_messages")]
    public static void Delete(Call call, int message_id)
    {
        var line = call.LineOf(message_id);
        call.Require(line.Owner == call.UserId || line.UserId == call.UserId, "It is somebody else's line, in somebody else's book");
        call.Rows<GuestLine>().Remove($"Id = {message_id}");
    }

    /// <summary>Likes a line, or does so no longer.</summary>
    [ServerAction("social_like_messages")]
    public static void Like(Call call, int message_id)
    {
        var line = call.LineOf(message_id);
        if (call.HasLikedMessage(message_id)) call.Rows<MessageLike>().Remove($"Message = {message_id} AND UserId = {call.UserId}");
        else call.Rows<MessageLike>().Keep(new(message_id, call.UserId, call.Now));
        call.CountLikes(line);
    }

    [ServerAction("social_messages_user_list")]
    public static void ShowLikers(Call call, int message_id) => call.TellLikers(call.LineOf(message_id).Id);

    [ServerAction("social_edit_introduction")]
    public static void Introduce(Call call, string introduction)
    {
        string text = call.Readable(introduction);
        call.Require(Guestbook.Weight(text) <= Guestbook.HeaviestIntroduction, "No introduction is that long");
        call.Get<SocialLike>(Likes.Key).Introduction = text;
        call.ShowLikes(call);
    }

    /// <summary>One neighbour writes each day, about what the player did the day before if there was anything. Those in whose book the player has written come to thank.</summary>
    [Hears]
    public static void OnLookedIn(Call call, LookedIn deed)
    {
        var (who, yesterday) = (deed.Who, deed.Day - 1);
        bool thanks = Calendar.DayOf(call.LastVisitTo(who.UserId)) == yesterday;
        if (thanks) call.Love(call.Rows<GuestLine>().Find($"Owner = {who.UserId} AND UserId = {call.UserId}"), deed);
        else if (who.Temper == Temper.Curious) call.Love(call.Rows<GuestLine>().Find($"Owner = {call.UserId} AND UserId <> {who.UserId} ORDER BY Time DESC"), deed);

        if (thanks) call.AddLine(who.UserId, "thanks", 0, deed.Time);
        else if (call.GuestOf(deed.Day) != who) return;
        else if (call.HasSentGift(who, yesterday)) call.AddLine(who.UserId, "gift", 0, deed.Time);
        else if (call.FeatOf(yesterday) is { } feat) call.AddLine(who.UserId, feat.Kind, feat.About, deed.Time);
        else call.AddLine(who.UserId, "guestbook", 0, deed.Time);
    }

    /// <summary>Whoever looks at the window finds something to read.</summary>
    [Hears]
    public static void Begin(Call call, LoggedIn deed)
    {
        if (!deed.IsNew || !call.Options.Plenty) return;
        for (int day = 1; day <= Guestbook.Page + 4; day++)
            call.AddLine(Neighbours.All[day % Neighbours.All.Count].UserId, "guestbook", 0, call.Now - (Guestbook.Page + 4 - day) * Calendar.Day);
    }

    extension(Call call)
    {
        private int LastVisitTo(int owner) => call.Rows<GuestVisit>().Find($"Owner = {owner} AND UserId = {call.UserId}")?.Time ?? 0;

        private GuestLine LineOf(int id)
        {
            var line = call.Rows<GuestLine>().Find($"Id = {id}");
            call.Require(line != null, $"There is no line {id}");
            return line;
        }

        /// <summary>Everybody has their turn once in as many days as there are people, and it is hard to say when.</summary>
        private Neighbour GuestOf(int day)
        {
            int all = Neighbours.All.Count;
            return Neighbours.All[(4 * (day % all) + call.Throw(Neighbours.Pip, day / all, "guest", all)) % all];
        }

        /// <summary>Somebody has written in the player's book.</summary>
        private void AddLine(int writer, string text, int about, int time)
        {
            var lines = call.Rows<GuestLine>();
            lines.Keep(new(call.NewMessageId(), call.UserId, writer, text, about, time, Likes: 0));
            lines.Remove($"Owner = {call.UserId} AND Id NOT IN (SELECT Id FROM GuestLine WHERE Owner = {call.UserId} ORDER BY Time DESC, Id DESC LIMIT {Guestbook.MostLines})");
            call.Get<SocialLike>(Likes.Key).IsNewMessage = true;
            call.TellOwnLikes();
        }

        /// <summary>Neighbours visit each other as they visit players. What they have written is only worked out when somebody looks.</summary>
        private void LetNeighboursWrite()
        {
            int last = call.Rows<GuestLine>().Find($"Owner = {call.UserId} AND UserId <= {Neighbours.All[^1].UserId} ORDER BY Time DESC")?.Time ?? 0;
            for (int day = Math.Max(Calendar.DayOf(last) + 1, call.Today - DaysBefore); day <= call.Today; day++)
            {
                var guest = call.GuestOf(day);
                int time = day * Calendar.Day + call.Throw(guest, day, "time", Calendar.Day);
                if (guest.UserId != call.UserId && time <= call.Now) call.AddLine(guest.UserId, "guestbook", 0, time);
            }
        }

        private void Love(GuestLine? line, LookedIn deed)
        {
            if (line == null) return;
            call.Rows<MessageLike>().Keep(new(line.Id, deed.Who.UserId, deed.Time));
            call.CountLikes(line);
        }

        private void CountLikes(GuestLine line) => call.Rows<GuestLine>().Keep(line with { Likes = call.LikesOf(line.Id) });

        /// <summary>Who writes in two books on a day does not write the same, nor does who comes again.</summary>
        private SocialLikeMessage Tell(GuestLine line)
        {
            var writer = call.ProfileOf(line.UserId)!;
            return new()
            {
                Id = line.Id, FromUserId = line.UserId, UserName = writer.Name, Avatar = writer.Avatar, CreatedTime = line.Time, LikeCount = line.Likes, IsLike = call.HasLikedMessage(line.Id),
                Message = Neighbours.Find(line.UserId) is { } neighbour ? call.Says(neighbour, line.Text, Calendar.DayOf(line.Time) / Neighbours.All.Count + line.Owner, call.NameOf(line)) : line.Text,
            };
        }

        private string NameOf(GuestLine line) =>
            line.Text != Feats.Built ? $"{line.About}" : call.Tables.Voices["building.name"].FirstOrDefault(it => it.id == $"building.name.{line.About}")?.In(call.Language) ?? "";
    }
}
