using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Something that stands in a cooperative's chat: somebody's words, or what has happened to them.</summary>
/// <param name="Type">The <see cref="SOCKET_REQUEST_ID"/> that it goes out under.</param>
/// <param name="Text">The words, the name of an emoji, or for people whom the game plays the key of their line.</param>
/// <param name="Post">The speaker's when it was said.</param>
/// <param name="Time">When it is said: whom the game plays may have to think first.</param>
/// <param name="NewPost">What somebody has been appointed to.</param>
[Rows(key: nameof(Id), $"{nameof(Crew)}, {nameof(Time)}")]
internal sealed record ChatLine(int Id, int Crew, int UserId, int Type, string Text, int Post, int Time, int NewPost);

/// <summary>The members' chat, on a socket of its own.</summary>
internal static class Chat
{
    private const int History = 50, KeptFor = 30 * Calendar.Day;

    [SocketAction(SOCKET_REQUEST_ID.CHAT)]
    public static void Say(Call call, Chats said)
    {
        var own = call.RequireMembership();
        bool isEmoji = said.Type == (int)SOCKET_REQUEST_ID.COOP_CHAT_EMOJI;
        string text = call.Muted(said.ChatsContent);
        call.Require(isEmoji ? call.IsEmoji(text) : text != "" && text.Length <= call.Tables.Number("chat_word_limit"), "Nobody can say that");
        int ahead = call.Rows<ChatLine>().Count($"""
            Crew = {own.Crew} AND Time >= {call.ClientNow} AND UserId = {call.UserId} AND Type IN ({(int)SOCKET_REQUEST_ID.CHAT}, {(int)SOCKET_REQUEST_ID.COOP_CHAT_EMOJI})
            """);
        call.Require(!Cooperatives.IsTooFast(ahead, call.Tables.Number("chat_line_limit")), "One after the other");
        call.Write(own, isEmoji ? SOCKET_REQUEST_ID.COOP_CHAT_EMOJI : SOCKET_REQUEST_ID.CHAT, text);
        if (!isEmoji) call.Happened(new Spoke(own, text));
    }

    /// <summary>Whoever has lost the connection may have missed something. The client knows the lines that it has.</summary>
    [SocketAction(SOCKET_REQUEST_ID.LOGIN)]
    public static void CatchUp(Call call, LoginProToBuf _)
    {
        if (call.Membership is not { } own) return;
        if (call.Line == Line.Game)
        {
            call.Pushes.Add(new(SOCKET_REQUEST_ID.COOP_MEMBER_LIST, call.ListMembers(own.Crew)));
            return;
        }
        call.LetCrewSpeak(own.Crew);
        var last = call.Rows<ChatLine>().Where($"Crew = {own.Crew} AND (Time <= {call.Now} OR UserId >= {Accounts.FirstId}) ORDER BY Time DESC, Id DESC LIMIT {History}");
        foreach (var line in Enumerable.Reverse(last)) call.Hear(line);
        call.Pushes.Add(new(SOCKET_REQUEST_ID.COOP_HELP, call.CargoRequestsIn(own.Crew), Line.Chat));
        call.Pushes.Add(new(SOCKET_REQUEST_ID.COOP_RES_HELP, call.RequestsIn(own.Crew), Line.Chat));
        foreach (var application in call.ApplicationsTo(own.Crew)) call.Pushes.Add(new(SOCKET_REQUEST_ID.COOP_APPLY, call.Show(application), Line.Chat));
    }

    extension(Call call)
    {
        /// <summary>The player says something, or something has happened to them: all members hear it.</summary>
        public void Write(CrewMember who, SOCKET_REQUEST_ID type, string text = "", int newPost = 0)
        {
            var line = call.KeepLine(who, type, text, call.Now, newPost);
            foreach (var member in call.RealMembersOf(who.Crew)) call.Of(member.UserId).Hear(line);
        }

        public ChatLine KeepLine(CrewMember who, SOCKET_REQUEST_ID type, string text, int time, int newPost = 0)
        {
            // by speaker and second the client tells whether it has a line already
            while (call.Rows<ChatLine>().Count($"Crew = {who.Crew} AND Time = {time} AND UserId = {who.UserId}") > 0) time++;
            var line = new ChatLine(call.NewId<ChatLine>(), who.Crew, who.UserId, (int)type, text, who.Post, time, newPost);
            call.Rows<ChatLine>().Keep(line);
            call.Rows<ChatLine>().Remove($"Crew = {who.Crew} AND Time < {call.Now - KeptFor}");
            return line;
        }

        /// <summary>The line goes to the player's client, in its language.</summary>
        public void Hear(ChatLine line)
        {
            var who = call.ProfileOf(line.UserId)!;
            string text = (SOCKET_REQUEST_ID)line.Type switch
            {
                SOCKET_REQUEST_ID.COOP_PROMOTION or SOCKET_REQUEST_ID.COOP_DEMOTION => who.Name,
                SOCKET_REQUEST_ID.CHAT when line.UserId < Accounts.FirstId => call.Translate(line.Text),
                _ => line.Text,
            };
            call.Pushes.Add(new((SOCKET_REQUEST_ID)line.Type, new Chats
            {
                Id = line.Id, UserId = line.UserId, Type = line.Type, ChatsContent = text, Position = line.NewPost, CreateTime = line.Time, UserName = who.Name, CurrentPosition = line.Post,
                Avatar = who.Avatar,
            }, Line.Chat));
        }

        /// <summary>They are called e1, e2 and so on.</summary>
        private bool IsEmoji(string name) => Enumerable.Range(1, call.Tables.Number("emoji_num")).Any(it => name == $"e{it}");
    }
}
