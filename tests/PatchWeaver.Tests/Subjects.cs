/*
 * Offers the patch tests one subject for each kind of method: virtual and overridden, overloaded,
 * static, private, generic, iterator, accessor, constructor, struct method and members of a
 * generic base. The bodies are small and give results that differ from those of the patches, so a
 * test can tell which ran. Changing a constant here changes what the tests expect.
 */
using System.Runtime.CompilerServices;

namespace QuayMeadow.PatchWeaver.Tests;

// What gets woven: this project has its patch slots put in by the same build step as the game.

public class Shop
{
    public int Stock { get; set; } = 5;
    public string Log = "";

    public virtual string Open(string guest) => $"shop for {guest}";
}

public sealed class Bakery : Shop
{
    /// <summary>
    /// "bread" comes from the initialiser and "cake" from the constructor's body, so Shelved is 2
    /// normally and 1 when the body was replaced.
    /// </summary>
    private readonly List<string> shelf = ["bread"];

    public Bakery(int stock)
    {
        Stock = stock;
        shelf.Add("cake");
    }

    public int Shelved => shelf.Count;

    public int Price(int amount) => amount * 2;
    public int Price(string name) => name.Length;
    public static long Total(int a, long b, double c) => a + b + (long)c;

    public override string Open(string guest) => $"bakery, {base.Open(guest)}";

    public bool Take(ref int amount, out string? what, in int most)
    {
        amount = Math.Min(amount, most);
        what = shelf.FirstOrDefault();
        return true;
    }

    public int Bake() => Degrees(Heat.High);
    public T Same<T>(T value) => value;

    public IEnumerable<int> Days()
    {
        yield return Stock;
    }

    public void Burn()
    {
        Stock--;
        // Line() must stay on the line of the throw, since CallerLineNumber records where the call
        // stands and the test compares that with the stack trace.
        throw new InvalidOperationException(Line());
    }

    private static int Degrees(Heat heat) => heat == Heat.High ? 250 : 80;

    private static string Line([CallerLineNumber] int line = 0) => line.ToString();

    private enum Heat
    {
        Low,
        High,
    }
}

public struct Till(int coins)
{
    public int Coins = coins;

    public int Add(int more) => Coins += more;
}

/// <summary>As tables and managers are made.</summary>
public abstract class Goods<TKey, TGoods> where TKey : notnull where TGoods : Goods<TKey, TGoods>
{
    /// <summary>
    /// Each pair of type arguments has its own static dictionary. Nothing is put into it, so
    /// unpatched classes report a Count of 0 and find null.
    /// </summary>
    private static readonly Dictionary<TKey, TGoods> shelf = [];

    public static int Count => shelf.Count;
    public int Weight { get; init; }

    public static TGoods? Find(TKey key, KeyValuePair<TKey, int> _) => shelf.GetValueOrDefault(key);
    public int Heavier(TKey _) => Weight;
}

public sealed class Bread : Goods<int, Bread>;

public sealed class Cake : Goods<string, Cake>;
