using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Somebody likes what another has written on a board or in a guestbook. The client tells both apart by nothing but their numbers.</summary>
[Rows(key: $"{nameof(Message)}, {nameof(UserId)}")]
internal sealed record MessageLike(int Message, int UserId, int Time);

/// <summary>What boards and guestbooks have in common: players write there for others, who may like it.</summary>
internal static class Messages
{
    /// <summary>Nobody reads a longer list.</summary>
    private const int MostLikers = 100;

    extension(Call call)
    {
        /// <summary>A number that no message has ever had, wherever it was written.</summary>
        public int NewMessageId() => call.NewId<MessageLike>();

        /// <summary>What a player has written, if others may read it. For what clients look through before they send it.</summary>
        public string Readable(string text)
        {
            string words = Tidy(text);
            call.Require(words != "" && words == call.Muted(text), "Nobody may write that");
            return words;
        }

        /// <summary>The same for what clients send as it was typed: others read stars instead of a forbidden word. It may be empty.</summary>
        public string Muted(string text) => PublicTexts.WithoutForbiddenWords(Tidy(text), call.Tables.All<CooperativeFitterWordConfig>());

        public int LikesOf(int message) => call.Rows<MessageLike>().Count($"Message = {message}");
        public bool HasLikedMessage(int message) => call.Rows<MessageLike>().Count($"Message = {message} AND UserId = {call.UserId}") > 0;

        /// <summary>Who likes it, the last one first.</summary>
        public void TellLikers(int message) => call.TellLikers(message, call.Rows<MessageLike>().Where($"Message = {message} ORDER BY Time DESC LIMIT {MostLikers}").Select(static it => it.UserId));

        public void TellLikers(int message, IEnumerable<int> likers)
        {
            var told = call.Reply<MessageLikeUserList>("message_like_user_list");
            told.Id = message;
            told.MessageLikeUsers.AddRange(
                from id in likers.Take(MostLikers)
                let liker = call.ProfileOf(id)
                where liker != null
                select new MessageLikeUser { UserId = id, UserName = liker.Name, Avatar = liker.Avatar });
        }
    }

    /// <summary>As others see it, whatever was typed.</summary>
    private static string Tidy(string text) => string.Concat(text.Where(static it => !char.IsControl(it) || it == '\n')).Trim();
}
