namespace QuayMeadow.Shared;

/// <summary>What became of an action: <see cref="Good"/>, or why the server refuses it, wherever the client has something to say or to do about that.</summary>
public static class AnswerCode
{
    public const int Good = 200;
    /// <summary>For all refusals that no code of their own is needed for.</summary>
    public const int NotAllowed = 400;
    /// <summary>The server has failed.</summary>
    public const int Fault = 500;
    /// <summary>The server's disk has no room for what the player did.</summary>
    public const int DiskFull = 507;
    /// <summary>The client thinks that it has energy which it does not have; it will ask for the player's record.</summary>
    public const int EnergyDiffers = 555;

    /// <summary>Somebody else has loaded the place.</summary>
    public const int SomebodyWasQuicker = 2006;

    public const int UnknownUser = 6001, AskedAlready = 6002, OwnListIsFull = 6003, TheirListIsFull = 6004;
    /// <summary>Of help that somebody has asked for.</summary>
    public const int NotNeeded = 6005, EnoughForToday = 6006;

    public const int HasCooperative = 7001, CooperativeIsGone = 7002, CooperativeIsFull = 7003;
    public const int NoRegattaYet = 7005, NotTakingPart = 7007;

    /// <summary>Silas cannot look for that now.</summary>
    public const int NothingFound = 8001;

    /// <summary>The client restarts and logs in anew.</summary>
    public const int LoginAgain = 20010;
    /// <summary>The same, and the reason is what the player reads: a text, or the key of one.</summary>
    public const int LoginAgainBecause = 20011;
    /// <summary>What the client knows is out of date.</summary>
    public const int StartAgain = 20012;
}
