using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.ModelPlayer;

/// <summary>What the player has, to see what an action has brought.</summary>
internal readonly record struct Purse(int Level, int Exp, int Gold, int Energy, int Gems)
{
    public static Purse Of(Call look) => new(look.Player.Level, look.Player.Exp, look.Player.GoldNum, look.Count(ItemIds.Energy), look.Count(ItemIds.Gem));
}

/// <summary>What a day has brought, by what the player did for it, and what there was too little of.</summary>
internal sealed class Diary
{
    private static readonly Dictionary<string, string> chapters = new()
    {
        ["mine"] = "clearing", ["harvest"] = "clearing", ["graduate_mine"] = "clearing", ["upgrade"] = "building", ["task_get"] = "tasks",
        ["deliver_order_board"] = "orders", ["deliver_item_ship"] = "ship", ["train_loading"] = "trains", ["train_claim"] = "trains", ["pan_fried_receive"] = "cooking",
        ["businessman_sell"] = "traders",
    };

    private static readonly Dictionary<string, string> outings = new()
    {
        ["businessman_market_buyBlock"] = "bought of Silas", ["businessman_sell"] = "sold to traders", ["get_businessman_award"] = "thanked by traders",
        ["rift_open"] = "into the rift", ["rift_exit"] = "out of the rift", ["maze_init"] = "into the maze", ["maze_shop_exchange"] = "leaves traded",
        ["activity_shop_exchange"] = "bought at the fair", ["retro_buy"] = "bought at the fair again", ["draw"] = "turned the wheel", ["globally_upgrade"] = "lanterns brought", ["claim_marathon_point"] = "relay orders filled", ["coop_task_claim"] = "tasks of the regatta done",
    };

    /// <summary>What is given to whoever comes, and what contests pay. The rest of events is found on their maps.</summary>
    private static readonly Dictionary<string, string> givers = new()
    {
        ["sign_in"] = "daily present", ["free_gift_claim"] = "gift of the shop", ["act_sign"] = "present of an event", ["battle_pass_reward"] = "pass", ["prize_accept"] = "prizes",
        ["claim_target_reward"] = "contests", ["claim_target_reward_marathon"] = "contests", ["claim_group_reward"] = "contests", ["claim_global_reward"] = "contests", ["coop_rank_group"] = "regatta",
    };

    public Dictionary<string, int> Exp { get; } = [];
    public Dictionary<string, int> Gold { get; } = [];

    /// <summary>Energy that did not come by itself.</summary>
    public Dictionary<string, int> Food { get; } = [];

    /// <summary>What the player has done at places where nobody has to go, and how often.</summary>
    public Dictionary<string, int> Outings { get; } = [];

    /// <summary>What events and presents have paid, by who has given it.</summary>
    public Dictionary<string, int> GivenEnergy { get; } = [];
    public Dictionary<string, int> GivenGems { get; } = [];

    /// <summary>Energy spent.</summary>
    public int Energy { get; private set; }

    public int Orders { get; private set; }

    /// <summary>How often the player has done anything.</summary>
    public int Deeds { get; private set; }

    /// <summary>For what, and for want of what, the player had to wait when a visit was over.</summary>
    public Dictionary<string, int> Waits { get; } = [];

    /// <summary>Actions that the server did not allow. There should be none: the player goes by its rules.</summary>
    public List<string> Refused { get; } = [];

    /// <param name="place">the event on whose map it was done</param>
    /// <param name="work">energy that it took</param>
    public void Note(string action, Purse before, Purse after, ServerTables tables, string? place, int work)
    {
        string chapter = chapters.GetValueOrDefault(action, "gifts");
        int levels = PaidByLevels(ItemIds.Gold);
        Add(Exp, chapter, after.Exp - before.Exp);
        Add(Gold, after.Gold - levels < before.Gold ? "spent" : chapter, after.Gold - levels - before.Gold);
        Add(Gold, "levels", levels);
        if (chapter == "clearing") Energy += after.Exp - before.Exp;
        else Add(Food, action, after.Energy - before.Energy);
        if (action == "deliver_order_board") Orders++;
        if (outings.TryGetValue(action, out string? outing)) Add(Outings, outing, 1);
        Deeds++;
        if (givers.GetValueOrDefault(action, place ?? "") is not "" and var giver)
        {
            Add(GivenEnergy, giver, after.Energy - before.Energy + work - PaidByLevels(ItemIds.Energy));
            Add(GivenGems, giver, Math.Max(0, after.Gems - before.Gems - PaidByLevels(ItemIds.Gem)));
        }

        int PaidByLevels(int item) => Enumerable.Range(before.Level + 1, after.Level - before.Level).Select(level => tables.Find<RoleLevelConfig>(level)!)
            .Sum(row => row.reward_id.Zip(row.reward_count).Where(it => it.First == item).Sum(static it => it.Second));
    }

    public void Wait(string what) => Add(Waits, what, 1);

    public void BeginDay()
    {
        Exp.Clear();
        Gold.Clear();
        Food.Clear();
        Waits.Clear();
        Outings.Clear();
        GivenEnergy.Clear();
        GivenGems.Clear();
        (Energy, Orders, Deeds) = (0, 0, 0);
    }

    private static void Add(Dictionary<string, int> to, string what, int count)
    {
        if (count != 0) to[what] = to.GetValueOrDefault(what) + count;
    }
}
