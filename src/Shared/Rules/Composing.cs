namespace QuayMeadow.Shared;

/// <summary>Why a workshop does not begin something. Of several reasons the first one is told.</summary>
public enum ComposeObstacle { None, Level, Ingredients, Gold, Workers, Room }

/// <summary>How workshops make goods of others: the client shows it, the server goes by it.</summary>
public static class Composing
{
    /// <summary>Of an entry in a queue: it has been collected.</summary>
    public const int Collected = 3;

    /// <summary>While it is told, nobody pays for being faster.</summary>
    public const int FirstSpeedUpStory = 70012;

    /// <summary>Seconds that a recipe takes.</summary>
    /// <param name="recipe">of the product</param>
    /// <param name="academy">what the workshop's levels make of its time</param>
    /// <param name="buffs">what the running buffs make of it</param>
    public static int Time(ItemComposeConfig recipe, float academy, float buffs) => (int)MathF.Ceiling(academy * recipe.cost_time * buffs);

    /// <summary>Gems for the rest of a product's time.</summary>
    /// <param name="seconds">that are left</param>
    /// <param name="number">gives a global constant</param>
    public static int GemsToFinish(int seconds, Func<string, int> number) =>
        (int)MathF.Ceiling((float)seconds / Calendar.Hour * number("item_compose_constant") * number("item_compose_modify"));

    /// <summary>What a recipe takes out of the bag, and, as <see cref="ItemIds.Gold"/>, what some ingredients cost instead.</summary>
    public static List<(int Item, int Count)> CostOf(ItemComposeConfig recipe, Func<int, ItemConfig?> itemOf)
    {
        var cost = new List<(int Item, int Count)>();
        foreach (var (id, count) in recipe.cost_id.Zip(recipe.cost_num))
        {
            int price = itemOf(id)?.cost_gold ?? 0, gold = price == 0 ? -1 : cost.FindIndex(static it => it.Item == ItemIds.Gold);
            if (price == 0) cost.Add((id, count));
            // one purse pays for all of them
            else if (gold < 0) cost.Add((ItemIds.Gold, price * count));
            else cost[gold] = (ItemIds.Gold, cost[gold].Count + price * count);
        }
        return cost;
    }

    /// <param name="unlocked">the player's level is high enough</param>
    /// <param name="cost">see <see cref="CostOf"/></param>
    /// <param name="held">how many of an item the player has</param>
    /// <param name="staffed">the workshop has its workers, or there are enough for it</param>
    /// <param name="hasRoom">its queue has a free place</param>
    public static ComposeObstacle FindObstacle(bool unlocked, List<(int Item, int Count)> cost, Func<int, int> held, bool staffed, bool hasRoom)
    {
        if (!unlocked) return ComposeObstacle.Level;
        foreach (var (item, count) in cost)
            if (held(item) < count) return item == ItemIds.Gold ? ComposeObstacle.Gold : ComposeObstacle.Ingredients;
        return !staffed ? ComposeObstacle.Workers : hasRoom ? ComposeObstacle.None : ComposeObstacle.Room;
    }
}
