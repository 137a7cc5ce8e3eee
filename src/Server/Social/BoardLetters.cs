using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What somebody has written on a message board: each has one place on it, which stays theirs when they write anew.</summary>
/// <param name="Type">as in <see cref="BoardMessage.MessageType"/></param>
/// <param name="Text">empty after it has been taken down</param>
/// <param name="SeenLikes">how many its writer knows of</param>
[Rows(key: "Board, Writer", "Board, Time", nameof(Writer))]
internal sealed record BoardLetter(int Board, int Writer, int Type, string Text, int Time, int SeenLikes)
{
    public const int Sentence = 1, OwnWords = 2;

    private const int Writers = Accounts.LastId + 1;

    /// <summary>What clients call it. It is below zero, as they would mix it up with a line of a guestbook.</summary>
    public int Id => -(Board * Writers + Writer);

    public static (int Board, int Writer) PlaceOf(int id) => Math.DivRem(-id, Writers);
}

/// <summary>Somebody likes what somebody has on a board, once each day. It is no other like when the letter changes.</summary>
[Rows(key: "Writer, Board, Day, Liker")]
internal sealed record BoardLike(int Writer, int Board, int Day, int Liker);

/// <summary>The letters as a player finds them. Those of the neighbours whom the game plays are kept nowhere.</summary>
internal static class BoardLetters
{
    private const int Recent = 50;

    extension(Call call)
    {
        /// <summary>What somebody has on a board; null when there is nothing to read.</summary>
        public BoardLetter? LetterOf(int writer, int board) =>
            Neighbours.Find(writer) is { } neighbour ? call.LetterOf(neighbour, board) : call.Rows<BoardLetter>().Find($"Board = {board} AND Writer = {writer} AND Text <> ''");

        /// <summary>All that the player has on the boards.</summary>
        public List<BoardLetter> OwnLetters => call.Rows<BoardLetter>().Where($"Writer = {call.UserId} AND Text <> '' ORDER BY Board");

        /// <summary>Some letters of others, and other ones the next time. However many players write, there is room for two neighbours.</summary>
        public IEnumerable<BoardLetter> LettersOfOthers(int board, int most) =>
            call.Rows<BoardLetter>().Where($"Board = {board} AND Writer <> {call.UserId} AND Text <> '' ORDER BY Time DESC LIMIT {Recent}").Shuffle().Take(most - 2)
                .Concat(Neighbours.All.Skip(1).Shuffle().Select(it => call.LetterOf(it, board))).Take(most).Shuffle();

        public int LikesOf(BoardLetter letter) => call.Rows<BoardLike>().Count($"Writer = {letter.Writer} AND Board = {letter.Board}");

        /// <param name="index">its place on the board, from 1</param>
        public BoardMessage Describe(BoardLetter letter, int index)
        {
            var (writer, likes) = (call.ProfileOf(letter.Writer)!, call.LikesOf(letter));
            return new()
            {
                Id = letter.Id, BoardId = letter.Board, Index = index, UserId = letter.Writer, UserName = writer.Name, Avatar = writer.Avatar,
                MessageType = letter.Type, MessageContent = letter.Text, CreatedAt = letter.Time,
                NewLike = letter.Writer == call.UserId ? likes - letter.SeenLikes : 0,
                // what a neighbour writes is read by the others, too, and by all players
                LikeCount = likes + (Neighbours.Find(letter.Writer) != null ? call.Throw(Neighbours.All.Count, letter.Writer, letter.Board, Calendar.DayOf(letter.Time)) : 0),
                IsLike = call.Rows<BoardLike>().Count($"Writer = {letter.Writer} AND Board = {letter.Board} AND Day = {call.Today} AND Liker = {call.UserId}") > 0,
            };
        }

        /// <summary>Neighbours write every few days, each at another hour, and now and then to the player, who has written before.</summary>
        private BoardLetter LetterOf(Neighbour writer, int board)
        {
            int hour = writer.UserId * 2 * Calendar.Hour, day = Calendar.DayOf(call.Now - hour);
            day -= (day + writer.UserId + board) % (writer.Temper == Temper.Chatty ? 2 : 4);
            int time = day * Calendar.Day + hour;
            bool answers = call.Throw(writer, day, "answer", 4) == 0 && call.LetterOf(call.UserId, board)?.Time < time;
            string text = answers ? call.Says(writer, "answer", day, call.Player.UserName) : call.Says(writer, "board", day + board);
            return new(board, writer.UserId, BoardLetter.OwnWords, text, time, 0);
        }
    }
}
