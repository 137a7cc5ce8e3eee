using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A member asks the others for goods.</summary>
/// <param name="NextAt">When they may ask again.</param>
[Rows(key: nameof(UserId), nameof(Crew))]
internal sealed record GoodsRequest(int UserId, int Crew, int Item, int Given, int Time, int NextAt);

/// <summary>What somebody has given to another's last request.</summary>
[Rows(key: $"{nameof(Asker)}, {nameof(Giver)}")]
internal sealed record GoodsGift(int Asker, int Giver, int Item, int Count);

/// <summary>Goods that members ask each other for in the chat, and give piece by piece.</summary>
internal static class GoodsRequests
{
    private const int GiftsADay = 20;

    /// <summary>Seconds after which another of the people whom the game plays has a piece to spare.</summary>
    private const int Patience = 600;

    /// <summary>So many of them ask at a time.</summary>
    private const int Askers = 2;

    /// <summary>Those that the player's wait is worked out with.</summary>
    private const string CountedBuffs = "goods_buffs";

    [ServerAction("coop_resource_apply")]
    public static void Ask(Call call, int resource_id)
    {
        var own = call.RequireMembership();
        call.Require(call.PiecesOf(resource_id) > 0 && call.Tables.Find<ItemConfig>(resource_id)!.unlock <= call.Player.Level, $"Nobody asks for item {resource_id}");
        call.Require(call.RequestOf(call.UserId) is not { } last || last.NextAt <= call.ClientNow, "The player has asked not long ago");
        call.Rows<GoodsGift>().Remove($"Asker = {call.UserId}");
        call.Get<BuffList>(CountedBuffs).Buffs.Clear();
        call.Update(call.WithBuffs(new(call.UserId, own.Crew, resource_id, Given: 0, call.Now, call.Now + call.Tables.Number("cooperative_request_time"))));
    }

    /// <summary>Gives one piece.</summary>
    [ServerAction("coop_resource_help")]
    public static void Give(Call call, int help_user_id, int resource_id)
    {
        var own = call.RequireMembership();
        var request = call.RequestOf(help_user_id);
        call.Require(help_user_id != call.UserId && request?.Crew == own.Crew, "Only members give each other something");
        if (request.Item != resource_id || !call.IsOpen(request)) throw new Refusal("Nobody needs that any more", AnswerCode.NotNeeded);
        var given = call.OfToday("goods_given");
        if (++given.Count > GiftsADay) throw new Refusal("That is enough help for one day", AnswerCode.EnoughForToday);

        call.Take(resource_id, 1);
        var worth = call.Tables.Find<ItemOrderConfig>(resource_id)!;
        call.Give(ItemIds.Gold, worth.gold_num);
        call.Give(ItemIds.Exp, worth.exp_num);
        call.HasHelped(own);
        // the first gift of a day brings luck
        if (given.Count == 1 && call.Count(ItemIds.Clover) < call.FriendRules.currency_cap) call.Drop(DropOutType.CoopResHelpReward, [new() { ItemId = ItemIds.Clover, ItemNum = 1 }]);
        call.Happened(new Did(GoalKind.Help, help_user_id));
        call.Receive(request, call.UserId);
        // not for each piece
        if (request.Given + 1 == call.PiecesOf(resource_id)) call.Answer(own.Crew, "filled", help_user_id);
        else if (request.Given == 0) call.Answer(own.Crew, "thanks", help_user_id);
    }

    /// <summary>Who has given something to the player's last request.</summary>
    [ServerAction("coop_resource_help_record")]
    public static void ShowGivers(Call call)
    {
        call.LetCrewGive();
        List<ResourceHelpRecord> gifts =
        [
            .. from gift in call.Rows<GoodsGift>().Where($"Asker = {call.UserId} ORDER BY Count DESC")
               let giver = call.ProfileOf(gift.Giver)
               where giver != null
               select new ResourceHelpRecord { UserId = giver.UserId, UserName = giver.Name, Level = giver.Level, Avatar = giver.Avatar, ItemId = gift.Item, ItemNum = gift.Count },
        ];
        // the client asks after each login, and opens a window for whatever it is told
        if (gifts.Count > 0) call.Reply<ResourceHelpRecordList>("resource_help_record_list").ResourceHelpRecords.AddRange(gifts);
        if (call.RequestOf(call.UserId) is not { } request || !call.IsOpen(request)) call.Rows<GoodsGift>().Remove($"Asker = {call.UserId}");
    }

    /// <summary>The laboratory also shortens a wait that has begun.</summary>
    [Hears]
    public static void OnBuffs(Call call, BuffsCounted _)
    {
        int before = call.Rows<GoodsRequest>().Find($"UserId = {call.UserId}")?.NextAt ?? 0;
        if (call.RequestOf(call.UserId) is { } request && request.NextAt != before) call.Reply<ResourceHelpList>("resource_help_list").ResourceHelps.Add(Show(request));
    }

    [Hears]
    public static void OnHeartbeat(Call call, Heartbeat sign)
    {
        if (sign.Line == Line.Chat) call.LetCrewGive();
    }

    extension(Call call)
    {
        /// <summary>What members need now.</summary>
        public ResourceHelpList RequestsIn(int crew)
        {
            call.LetCrewGive();
            call.LetCrewAsk(crew);
            var told = new ResourceHelpList();
            told.ResourceHelps.AddRange(call.Rows<GoodsRequest>().Where($"Crew = {crew}").Where(it => call.IsOpen(it) || it.UserId == call.UserId).Select(Show));
            return told;
        }

        /// <summary>Who leaves one cooperative waits in the next as long as they would have here.</summary>
        public void MoveRequest(int crew)
        {
            if (call.RequestOf(call.UserId) is { } last) call.Rows<GoodsRequest>().Keep(last with { Crew = crew, Given = call.PiecesOf(last.Item) });
        }

        public List<GoodsRequest> OpenRequestsIn(int crew) => call.Rows<GoodsRequest>().Where($"Crew = {crew}").FindAll(call.IsOpen);

        private GoodsRequest? RequestOf(int userId)
        {
            var request = call.Rows<GoodsRequest>().Find($"UserId = {userId}");
            if (request == null || userId < Accounts.FirstId) return request;
            var now = call.Of(userId).WithBuffs(request);
            if (now != request) call.Rows<GoodsRequest>().Keep(now);
            return now;
        }

        /// <summary>The wait of the player's own request as if the buffs that run now did so until its end. The client stretches it as well when one is over.</summary>
        private GoodsRequest WithBuffs(GoodsRequest request) => request with
        {
            NextAt = call.CountBuffs(Cooperatives.Hall, CountedBuffs).Where(static it => (BuffType)it.Row.type == BuffType.TimeReduce)
                .Aggregate(request.NextAt, static (end, it) => Buffs.Rescaled(end, it.Since, it.Speed)),
        };

        /// <summary>How many one request is for; 0 for what nobody may ask for.</summary>
        private int PiecesOf(int item) => call.Tables.Find<ItemOrderConfig>(item) is { coop_help: 1 } row ? row.coop_help_num : 0;

        private bool IsOpen(GoodsRequest request) => request.Given < call.PiecesOf(request.Item) && request.Time + call.Tables.Number("help_info_time") >= call.Now;

        private void Update(GoodsRequest request)
        {
            call.Rows<GoodsRequest>().Keep(request);
            call.TellCrew(request.Crew, SOCKET_REQUEST_ID.COOP_RES_HELP, new ResourceHelpList { ResourceHelps = { Show(request) } }, Line.Chat);
        }

        private void Receive(GoodsRequest request, int giver)
        {
            int before = call.Rows<GoodsGift>().Find($"Asker = {request.UserId} AND Giver = {giver}")?.Count ?? 0;
            call.Rows<GoodsGift>().Keep(new(request.UserId, giver, request.Item, before + 1));
            if (request.UserId >= Accounts.FirstId) call.Of(request.UserId).Give(request.Item, 1);
            call.Update(request with { Given = request.Given + 1 });
        }

        /// <summary>Members whom the game plays give the player a piece now and then.</summary>
        private void LetCrewGive()
        {
            // also what they would have given while the player was away
            while (call.RequestOf(call.UserId) is { } request && request.Given < call.PiecesOf(request.Item)
                && (request.Given + 1) * Patience <= Math.Min(call.Now - request.Time, call.Tables.Number("help_info_time"))
                && call.PlayedMembersOf(request.Crew) is { Count: > 0 } people)
            {
                var giver = people[call.Throw(people.Count, request.Time, request.Given)];
                call.Receive(request, giver.UserId);
                call.HasHelped(giver);
            }
        }

        /// <summary>Two of them need something themselves, others as soon as a request has run out.</summary>
        private void LetCrewAsk(int crew)
        {
            int lasts = call.Tables.Number("help_info_time"), round = call.Now / Math.Max(1, lasts);
            if (call.PlayedMembersOf(crew) is not { Count: > 0 } people) return;
            int[] goods = [.. call.Tables.All<ItemOrderConfig>().Where(it => it.coop_help == 1 && call.Tables.Find<ItemConfig>(it.id)!.unlock <= call.CrewRules.min_level).Select(static it => it.id)];
            for (int i = 0; i < Askers && goods.Length > 0; i++)
            {
                var who = people[(call.Throw(people.Count, crew, round) + i * 3) % people.Count];
                if (call.RequestOf(who.UserId)?.Time >= round * lasts) continue;
                call.Rows<GoodsRequest>().Keep(new(who.UserId, crew, goods[call.Throw(goods.Length, who.UserId, round)], Given: 0, round * lasts, NextAt: 0));
            }
        }
    }

    private static ResourceHelp Show(GoodsRequest request) =>
        new() { UserId = request.UserId, ResourceId = request.Item, HelpedNum = request.Given, CreateTime = request.Time, CdTime = request.NextAt };
}
