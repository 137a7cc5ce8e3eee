namespace QuayMeadow.Shared;

/// <summary>Help with a ship or a train.</summary>
public static class Help
{
    /// <summary>Whether anybody could come: players do not visit each other yet.</summary>
    public static bool CanCome => false;
}
