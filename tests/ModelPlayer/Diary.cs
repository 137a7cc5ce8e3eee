using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.ModelPlayer;

/// <summary>What the player has, to see what an action has brought.</summary>
internal readonly record struct Purse(int Level, int Exp, int Gold, int Energy)
{
    public static Purse Of(Call look) => new(look.Player.Level, look.Player.Exp, look.Player.GoldNum, look.Count(ItemIds.Energy));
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
    };

    public Dictionary<string, int> Exp { get; } = [];
    public Dictionary<string, int> Gold { get; } = [];

    /// <summary>Energy that did not come by itself.</summary>
    public Dictionary<string, int> Food { get; } = [];

    /// <summary>What the player has done at places where nobody has to go, and how often.</summary>
    public Dictionary<string, int> Outings { get; } = [];

    /// <summary>Energy spent.</summary>
    public int Energy { get; private set; }

    public int Orders { get; private set; }

    /// <summary>How often the player has done anything.</summary>
    public int Deeds { get; private set; }

    /// <summary>For what, and for want of what, the player had to wait when a visit was over.</summary>
    public Dictionary<string, int> Waits { get; } = [];

    /// <summary>Actions that the server did not allow. There should be none: the player goes by its rules.</summary>
    public List<string> Refused { get; } = [];

    public void Note(string action, Purse before, Purse after, ServerTables tables)
    {
        string chapter = chapters.GetValueOrDefault(action, "gifts");
        int levels = Enumerable.Range(before.Level + 1, after.Level - before.Level).Sum(level => tables.Find<RoleLevelConfig>(level)!.reward_count[0]);
        Add(Exp, chapter, after.Exp - before.Exp);
        Add(Gold, after.Gold - levels < before.Gold ? "spent" : chapter, after.Gold - levels - before.Gold);
        Add(Gold, "levels", levels);
        if (chapter == "clearing") Energy += after.Exp - before.Exp;
        else Add(Food, action, after.Energy - before.Energy);
        if (action == "deliver_order_board") Orders++;
        if (outings.TryGetValue(action, out string? outing)) Add(Outings, outing, 1);
        Deeds++;
    }

    public void Wait(string what) => Add(Waits, what, 1);

    public void BeginDay()
    {
        Exp.Clear();
        Gold.Clear();
        Food.Clear();
        Waits.Clear();
        Outings.Clear();
        (Energy, Orders, Deeds) = (0, 0, 0);
    }

    private static void Add(Dictionary<string, int> to, string what, int count)
    {
        if (count != 0) to[what] = to.GetValueOrDefault(what) + count;
    }
}
