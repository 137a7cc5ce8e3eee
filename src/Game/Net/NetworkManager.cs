namespace QuayMeadow.Game;

/// <summary>The client's only road to the game server.</summary>
public sealed class NetworkManager
{
    private static NetworkManager? instance;

    public static NetworkManager Instance => instance ??= new();

    public int UserID { get; private set; }
}
