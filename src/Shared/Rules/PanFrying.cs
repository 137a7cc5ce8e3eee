namespace QuayMeadow.Shared;

public enum PanFriedState
{
    /// <summary>The pan is free.</summary>
    Prepare,

    /// <summary>A dish is on the fire until the player takes it off.</summary>
    StartCook,

    /// <summary>It waits to be taken.</summary>
    CookEnd,
}

/// <summary>What a dish is worth that the player took off the fire at some moment: the client shows it, the server pays it.</summary>
public static class PanFrying
{
    private const int Perfect = 100, PointsForExp = 10;

    /// <param name="level_score">What the place of the marker is worth, in percent.</param>
    /// <param name="dish">Its row.</param>
    /// <param name="milliseconds">That the player took; quick hands lose nothing, slow ones up to a fifth.</param>
    public static int Points(int level_score, ItemPanFriedConfig dish, int milliseconds)
    {
        float all = MathF.Ceiling(level_score * dish.base_score * 0.01f), haste = 1 / (MathF.Sqrt(milliseconds * 0.001f) + 0.4f);
        return (int)MathF.Ceiling((0.8f + 0.2f * Math.Clamp(haste, 0, 1)) * all);
    }

    /// <summary>Whether the player may pay to cook the same dish again.</summary>
    public static bool MayReset(ItemPanFriedConfig dish, int points, int resets) => points < dish.reset_score && resets < dish.reset_cost_gem.Length;

    /// <summary>One that is done just right feeds two.</summary>
    public static int Portions(int level_score) => level_score >= Perfect ? 2 : 1;

    /// <summary>What the cook has learned.</summary>
    public static int Exp(int points) => points / PointsForExp;
}
