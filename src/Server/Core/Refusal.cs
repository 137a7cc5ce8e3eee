namespace QuayMeadow.Server;

/// <summary>The action is not allowed. Nothing of it is kept, and the client gets the code.</summary>
internal sealed class Refusal(string reason, int code = Refusal.NotAllowed) : Exception(reason)
{
    public const int NotAllowed = 400;

    /// <summary>The client thinks that it has energy which it does not have; it will ask for the player's record.</summary>
    public const int EnergyDiffers = 555;

    /// <summary>The client restarts and logs in anew.</summary>
    public const int LoginAgain = 20010;

    /// <summary>The same, and the reason is what the player reads: a text, or the key of one.</summary>
    public const int LoginAgainBecause = 20011;

    /// <summary>The server's disk has no room for what the player did.</summary>
    public const int DiskFull = 507;

    public int Code => code;
}
