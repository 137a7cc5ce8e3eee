namespace QuayMeadow.Shared;

/// <summary>Help with a ship or a train.</summary>
public static class Help
{
    /// <summary>Whether anybody could come. Players have no friends yet: only tests let some in.</summary>
    public static bool CanCome { get; set; }
}
