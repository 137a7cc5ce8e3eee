namespace QuayMeadow.Game;

// What waits for the player after an arrival.
public sealed partial class MapManager
{
    /// <summary>Opens the next window that waits for a login, one at a time: each calls this again when it closes.</summary>
    public void LoginViewPopUp() { }
}
