namespace QuayMeadow.Shared;

public static class Prices
{
    /// <summary>Gems for one piece that the player lacks.</summary>
    /// <param name="unpriced">What an item without a price of its own costs.</param>
    public static int OfMissing(ItemConfig item, int unpriced) => item.level != 0 ? item.level : unpriced;

    /// <summary>Gems for the rest of a waiting time. The last of them may buy less than its share.</summary>
    public static int OfTime(int seconds, int secondsOfAGem) => (seconds + secondsOfAGem - 1) / secondsOfAGem;

    /// <summary>Gems for a part of a waiting time whose whole has a price.</summary>
    public static int OfShare(int seconds, int all, int gemsOfAll) => (int)(((long)seconds * gemsOfAll + all - 1) / all);
}
