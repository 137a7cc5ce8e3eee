namespace QuayMeadow.Shared;

public static class CloverRules
{
    /// <summary>Clovers for the choice of an egg.</summary>
    public const int Price = 5;
}
