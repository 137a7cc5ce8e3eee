/*
 * Players write letters to boards, others like them, and the writer is told of the likes and
 * claims rewards for them. Letters and likes are stored as rows, and totals are counted from the
 * like rows each time. A MessageBoardInfo kept per player remembers the total last told and the
 * last reward claimed, so that only what is new is announced. Likes come from other players'
 * requests and from neighbours who look in.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The message boards of the world: everybody reads and likes what others write there, and has rewards for being liked.</summary>
internal static class MessageBoards
{
    /// <summary>Letters that a board shows at once.</summary>
    private const int Places = 5;

    /// <summary>
    /// Names the action, the kept record and the reply alike.
    /// </summary>
    private const string Key = "message_board_info";

    [ServerAction("message_board_refresh")]
    public static void Show(Call call, int board_id)
    {
        call.RequireBoard(board_id);
        var list = call.Reply<BoardMessageList>("board_message_list");
        list.BoardId = board_id;
        // The player's letter uses up one of the five: with it, four others are asked for from
        // place 2 on, without it five, and place 1 stays empty.
        if (call.LetterOf(call.UserId, board_id) is { } own) list.BoardMessages.Add(call.Describe(own, 1));
        // the first place is the player's
        list.BoardMessages.AddRange(call.LettersOfOthers(board_id, Places - list.BoardMessages.Count).Select((letter, place) => call.Describe(letter, place + 2)));
    }

    [ServerAction("message_board_send")]
    public static void Write(Call call, int board_id, int type, string content)
    {
        var board = call.RequireBoard(board_id);
        call.Require(type is BoardLetter.Sentence or BoardLetter.OwnWords, $"There are no letters of the kind {type}");
        string text = type == BoardLetter.Sentence ? call.ReadSentence(board, content) : call.Readable(content);
        // Measured on the text as it will be stored, after the ids or words have been read.
        call.Require(text.Length <= PublicTexts.LongestLetter, "No letter is that long");

        // A letter that was taken down still has its row, so neither the wait nor SeenLikes starts
        // anew by deleting and writing again.
        var before = call.Rows<BoardLetter>().Find($"Board = {board_id} AND Writer = {call.UserId}");
        call.Require(before == null || call.ClientNow - before.Time >= call.Tables.Number("mb_send_message_cd"), "The ink is still wet");
        var letter = new BoardLetter(board_id, call.UserId, type, text, call.Now, before?.SeenLikes ?? 0);
        call.Rows<BoardLetter>().Keep(letter);
        call.Reply("board_message", call.Describe(letter, 1));
    }

    /// <summary>The likes stay: whoever writes again has them back.</summary>
    [ServerAction("message_board_delete")]
    public static void TakeDown(Call call, int message_id)
    {
        var letter = call.RequireOwnLetter(message_id);
        // Only the text is emptied. Time and SeenLikes stay in the row for Write to find, and the
        // like rows are not touched.
        call.Rows<BoardLetter>().Keep(letter with { Text = "" });
        call.Reply("board_message", call.Describe(letter, -1));
    }

    [ServerAction("message_board_like")]
    public static void Like(Call call, int message_id)
    {
        // The id itself holds board and writer, so both can be checked before a letter is looked
        // up.
        var (board, writer) = BoardLetter.PlaceOf(message_id);
        call.RequireBoard(board);
        call.Require(writer != call.UserId, "Nobody likes their own letter");
        // it may have been taken down since the player saw it
        if (call.LetterOf(writer, board) != null) call.Rows<BoardLike>().Keep(new(writer, board, call.Today, call.UserId));
    }

    [ServerAction("message_board_like_user_list")]
    public static void ShowLikers(Call call, int message_id)
    {
        var letter = call.RequireOwnLetter(message_id);
        // Marks this letter's likes as seen. The total that ShowOwn compares with is kept apart
        // and does not change here.
        call.Rows<BoardLetter>().Keep(letter with { SeenLikes = call.LikesOf(letter) });
        call.TellLikers(message_id, call.Likers($"Writer = {call.UserId} AND Board = {letter.Board} ORDER BY rowid DESC"));
    }

    /// <summary>Tells what the player has on the boards and how many have liked that since they asked last.</summary>
    [ServerAction(Key)]
    public static void ShowOwn(Call call)
    {
        var (known, likes) = (call.Get<MessageBoardInfo>(Key), call.CountLikes());
        // Must be taken before the kept total is overwritten. With 12 told last time and 15 now, 3
        // are new and the latest 3 rows give the names; asking again at once gives 0.
        int news = likes - known.TotalLikeCount;
        known.TotalLikeCount = likes;
        // The answer is a separate object, so news, names and letters do not get into the kept
        // record.
        var info = new MessageBoardInfo { TotalLikeCount = likes, NewLikeCount = news, RewardId = known.RewardId };
        // Somebody with two of the new likes is named once, so there can be fewer names than
        // likes. Each name ends with a comma, the last one too.
        info.NewLikeUserName = string.Concat(call.Likers($"Writer = {call.UserId} ORDER BY rowid DESC LIMIT {news}").Select(it => $"{call.ProfileOf(it)!.Name},"));
        info.BoardMessages.AddRange(call.OwnLetters.Select(it => call.Describe(it, 1)));
        call.Reply(Key, info);
        call.TellLikes();
    }

    [ServerAction("message_board_reward")]
    public static void Claim(Call call)
    {
        var known = call.Get<MessageBoardInfo>(Key);
        // Stages are claimed one by one in order of id: after stage 2 only stage 3 can follow, so
        // the ids must have no gaps. Past the last stage nothing is found and the claim is
        // refused. Likes are compared as a total and not used up.
        var stage = call.Tables.Find<MessageBoardRewardConfig>(known.RewardId + 1);
        call.Require(stage != null && call.CountLikes() >= stage.target_score, "There is no reward for so few likes");
        known.RewardId = stage.id;
        call.Give(stage.reward_id, stage.reward_num);
    }

    /// <summary>Nobody asks for them, but the main menu counts them.</summary>
    [Hears]
    public static void OnEntered(Call call, Entered _) => call.TellLikes();

    /// <summary>Friends like what the player has on the boards, and so does now and then somebody else.</summary>
    [Hears]
    public static void OnLookedIn(Call call, LookedIn deed)
    {
        if (deed.Who == Neighbours.Pip) return;
        // A visit may be reported long after it took place, so a letter written since then gets no
        // like from it. Friends like every letter that was there; for others a throw with two
        // outcomes decides, board by board.
        var read = call.OwnLetters.FindAll(it => it.Time <= deed.Time && (call.IsFriend(deed.Who.UserId) || call.Throw(deed.Who, deed.Day, $"board {it.Board}", 2) == 0));
        // Dated with the day of the visit, which may lie before today.
        foreach (var letter in read) call.Rows<BoardLike>().Keep(new(call.UserId, letter.Board, deed.Day, deed.Who.UserId));
        if (read.Count > 0) call.TellLikes();
    }

    /// <summary>Whoever looks at the windows has written, and is liked.</summary>
    [Hears]
    public static void Begin(Call call, LoggedIn deed)
    {
        if (!deed.IsNew || !call.Options.Plenty) return;
        foreach (var (index, board) in call.Tables.All<MessageBoardConfig>().Index())
        {
            // Same form as ReadSentence returns, "sentence|word". Each board needs at least one
            // phrase of both sorts, or the indexing throws.
            string sentence = string.Join('|', call.Phrases(board.template)[^1].id, call.Phrases(board.filling_word)[0].id);
            call.Rows<BoardLetter>().Keep(new(board.id, call.UserId, BoardLetter.Sentence, sentence, call.Now - Calendar.Day, 0));
            // Later boards get fewer likes: the first skips 1 neighbour, the second 3, the third
            // 5. Skipping past the end just leaves a board without any.
            foreach (var one in Neighbours.All.Skip(1 + 2 * index)) call.Rows<BoardLike>().Keep(new(call.UserId, board.id, call.Today, one.UserId));
        }
    }

    extension(Call call)
    {
        private MessageBoardConfig RequireBoard(int id)
        {
            var board = call.Tables.Find<MessageBoardConfig>(id);
            call.Require(board != null, $"There is no board {id}");
            return board;
        }

        private BoardLetter RequireOwnLetter(int id)
        {
            // Searches the player's own letters only, so the id of somebody else's is refused like
            // one that does not exist.
            var letter = call.OwnLetters.Find(it => it.Id == id);
            call.Require(letter != null, $"The player has no letter {id}");
            return letter;
        }

        /// <summary>A sentence of the board and a word for its gap: two ids.</summary>
        private string ReadSentence(MessageBoardConfig board, string content)
        {
            // A part that is no number becomes 0 and has to pass the same lookup as any other id.
            var ids = content.Split('|').Select(static it => int.TryParse(it, out int id) ? id : 0).ToList();
            call.Require(ids.Count == 2 && call.Phrases(board.template).Exists(it => it.id == ids[0]) && call.Phrases(board.filling_word).Exists(it => it.id == ids[1]),
                $"Board {board.id} has no such sentence");
            // Put together from the parsed numbers, so " 3|07" is stored as "3|7".
            return string.Join('|', ids);
        }

        private List<MessageBoardTemplateConfig> Phrases(int[] groups) => [.. call.Tables.All<MessageBoardTemplateConfig>().Where(it => groups.Contains(it.template_id))];

        // Counts rows on all boards together, not people.
        private int CountLikes() => call.Rows<BoardLike>().Count($"Writer = {call.UserId}");

        private void TellLikes()
        {
            // With no likes nothing is sent.
            if (call.CountLikes() is > 0 and var likes) call.Reply("mine_like_count", new MineLikeCount { Count = likes });
        }

        /// <summary>Who has given such likes, each once.</summary>
        private IEnumerable<int> Likers(FormattableString likes) => call.Rows<BoardLike>().Where(likes).Select(static it => it.Liker).Distinct();
    }
}
