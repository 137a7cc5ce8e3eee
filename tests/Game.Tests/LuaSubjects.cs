/*
 * Small classes with results that are easy to trace by hand, covering the member shapes a patch
 * can meet: overloads, virtual and overriding methods, ref and out parameters, params arrays, a
 * routine, a delegate field and an enum.
 */
using System.Collections;
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

// What the Lua tests patch and touch: the build gives this project patch slots, which makes these classes the game's own.

public class Booth(string owner)
{
    public static Node? View;

    /// <summary>
    /// Items count from zero, so Price(1) is 5.
    /// </summary>
    private readonly List<int> prices = [3, 5];

    public string Owner { get; set; } = owner;
    public Season Season = Season.Summer;
    public Action<int>? Sold;

    public int Price(int item) => prices[item];
    public int Price(string item) => item.Length;
    public virtual string Greet(string guest) => $"{Owner} greets {guest}";
    /// <summary>As requests are made.</summary>
    public static string Order(string action, Form? form = null, Action? done = null, Type? answer = null, params int[] more) =>
        $"{action} {string.Join('&', form ?? [])} {answer?.Name} {more.Length}";
    /// <summary>
    /// The season changes only on the second MoveNext, which also ends the routine.
    /// </summary>
    public virtual IEnumerator Bake()
    {
        yield return Wait.Seconds(1);
        Season = Season.Spring;
    }
    public static string Join(string first, params object[] rest) => $"{first}:{string.Join(',', rest)}";

    /// <summary>
    /// Sold is told after gold and receipt are set, and may be null.
    /// </summary>
    public bool Sell(int item, ref int gold, out string receipt)
    {
        gold += Price(item);
        receipt = $"item {item}";
        Sold?.Invoke(item);
        return true;
    }
}

public sealed class FishBooth(string owner) : Booth(owner)
{
    public override string Greet(string guest) => $"{base.Greet(guest)} with fish";
}

public enum Season
{
    /// <summary>
    /// Counts as 0, which the Lua tests compare it with.
    /// </summary>
    Spring,
    Summer,
}
