using System.Globalization;
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// Which stories the player has begun, and which they know to the end. The client plays them and tells with any action how far it
/// has come. What was told once stays told, also while it is played again.
/// </summary>
internal static class Stories
{
    private const int Carrot = 10031, Trough = 20021, Advert = 10900, MinnasList = 10901;

    /// <summary>What somebody brings along, by the story: what makes the first field ripe at once, the first hen's meals, a stove full of carrots, and letters.</summary>
    private static readonly Dictionary<int, StructIDNum> gifts = new()
    {
        [70171] = new() { ItemId = Growth.Tonic, ItemNum = 4 },
        [70006] = new() { ItemId = Trough, ItemNum = 1 },
        [70007] = new() { ItemId = Carrot, ItemNum = 10 },
        [70112] = new() { ItemId = Advert, ItemNum = 1 },
        [70155] = new() { ItemId = MinnasList, ItemNum = 1 },
    };

    /// <summary>What a neighbour would ask for too early counts as said until the player has risen.</summary>
    [ServerAction("fte_read")]
    public static void Read(Call call)
    {
        call.TellStories();
        TellErrands(call, isSaid: true, it => !call.MayBeAsked(it));
    }

    [Hears]
    public static void OnLevel(Call call, LevelReached deed) => TellErrands(call, isSaid: false, it => call.MayBeAsked(it) && it.IsTooEarly(deed.Level));

    /// <summary>
    /// Whoever was away when a story should have followed finds it begun, and the client goes on with it: one at each arrival, so that
    /// nobody has to sit through ten.
    /// </summary>
    [Hears]
    public static void OnEntered(Call call, Entered deed)
    {
        var here = call.Tables.All<StoryConfig>().Where(it => it.map_id == 0 || it.map_id == deed.MapId).OrderBy(static it => it.id).ToList();
        // who wants no introduction never ends it
        if (here.Exists(it => it.id > StoryConfig.EndOfIntroduction && call.IsHearing(it.id)) || here.Find(it => !call.HasBegun(it.id) && IsDue(call, it, deed.MapId)) is not { } due)
            return;
        Note(call, due.id, isTold: false);
        call.TellStories();
    }

    /// <param name="p_node">The story; what else it tells is read like that of all actions.</param>
    /// <param name="task_id">What the neighbour asks for with whom the story was about; 0 = nothing.</param>
    [ServerAction("fte_save")]
    public static void Save(Call call, int p_node, int map_id, int task_id = 0)
    {
        call.Require(call.Tables.Find<StoryConfig>(p_node) != null, $"There is no story {p_node}");
        if (task_id == 0)
            return;
        call.Require(call.Tables.FindMap(map_id)?.Objects.Any(it => it.npc_task_id == task_id && it.npc_task_story_id == p_node) == true, $"Nobody asks for {task_id}");
        call.BeginForNeighbour(call.Tables.Find<TaskMainConfig>(task_id)!);
    }

    [Hears]
    public static void OnDone(Call call, Done action)
    {
        if (Number("p_node") is var story && call.Tables.Find<StoryConfig>(story) != null)
            Note(call, story, isTold: Number("is_finish") == 1);

        int Number(string field) => int.TryParse(action.Form[field].LastOrDefault(), CultureInfo.InvariantCulture, out var number) ? number : 0;
    }

    /// <summary>Who owns plenty has seen it all.</summary>
    [Hears]
    public static void OnLogin(Call call, LoggedIn deed)
    {
        if (deed.IsNew && call.Options.Plenty)
            TellAll(call);
    }

    /// <summary>All but what neighbours tell when they are spoken to: with that they ask for something.</summary>
    public static void TellAll(Call call)
    {
        foreach (var story in call.Tables.All<StoryConfig>().Where(it => it.trigger_type != 0))
            Note(call, story.id, isTold: true);
        Read(call);
    }

    extension(Call call)
    {
        /// <summary>Whether the player knows a story to its end.</summary>
        public bool HasHeard(int story) => Find(call, story) is { IsFinish: 1 };

        /// <summary>Whether it has been told, or is being told.</summary>
        public bool HasBegun(int story) => Find(call, story) != null;

        /// <summary>Whether the player has been shown around.</summary>
        public bool IsIntroduced => call.Player.Level > StoryConfig.LastIntroducedLevel || call.HasBegun(StoryConfig.EndOfIntroduction);

        /// <summary>Whether it is being told.</summary>
        public bool IsHearing(int story) => Find(call, story) is { IsFinish: 0 };

        public void TellStories() => call.Reply<Fte>("fte").FteItems.AddRange(call.Get<Fte>("fte").FteItems);

        /// <summary>It has come to what it is about. Whoever does not hear it out gains nothing more by it.</summary>
        public void HearOut(int story) => Note(call, story, isTold: true);
    }

    /// <summary>Tells the client whether neighbours have said yet what they ask for. Of those whom the player has heard it knows.</summary>
    private static void TellErrands(Call call, bool isSaid, Func<TaskMainConfig, bool> which) => call.Reply<Fte>("fte").FteItems.AddRange(
        from row in call.Tables.All<TaskMainConfig>()
        where row.Kind == TaskKind.Neighbour && which(row)
        from person in call.Tables.FindMap(row.map_id)?.Objects ?? []
        where person.npc_task_id == row.id && !call.HasBegun(person.npc_task_story_id)
        select new FteItem { Node = person.npc_task_story_id, IsFinish = isSaid ? 1 : 0 });

    private static bool IsDue(Call call, StoryConfig story, int mapId)
    {
        if (story.id < StoryConfig.EndOfIntroduction && call.IsIntroduced)
            return false;
        bool isNext = story.trigger_param2 == 0 || call.HasHeard(story.trigger_param2);
        return (StoryTriggerType)story.trigger_type switch
        {
            StoryTriggerType.FTE => call.HasHeard(story.trigger_param) && isNext && (story.trigger_param3 == 0 || call.HasHeard(story.trigger_param3)),
            StoryTriggerType.BuildComplete => story.trigger_param2 == 0 && call.Map(mapId).FinishedBuildings.Any(it => it.ResourceId == story.trigger_param),
            StoryTriggerType.LevelUp => call.Player.Level >= story.trigger_param && isNext,
            StoryTriggerType.FinishQuest => call.HasReached(story.trigger_param) && isNext,
            _ => false,
        };
    }

    private static FteItem? Find(Call call, int story) => call.Get<Fte>("fte").FteItems.Find(it => it.Node == story);

    private static void Note(Call call, int story, bool isTold)
    {
        var item = Find(call, story);
        if (item == null)
        {
            call.Get<Fte>("fte").FteItems.Add(item = new FteItem { Node = story });
            if (!isTold && gifts.TryGetValue(story, out var gift))
                call.Give(gift.ItemId, gift.ItemNum);
        }
        if (!isTold || item.IsFinish == 1)
            return;
        item.IsFinish = 1;
        call.Happened(new Did(GoalKind.HearStory, story));
    }
}
