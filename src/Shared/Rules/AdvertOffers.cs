namespace QuayMeadow.Shared;

/// <summary>What client and server know of adverts that are watched for a good turn.</summary>
public static class AdvertOffers
{
    /// <summary>Seconds for which an offer still pays when its time is over: an advert that was begun in time is watched to its end.</summary>
    public const int Grace = 120;

    /// <summary>Rows of the gem buying table that only an advert pays for: an hour of a worker's time, and some energy.</summary>
    public const int WorkerHour = 17, SomeEnergy = 19;

    /// <summary>What the two plays behind the offer wall pay, and the level from which on they do.</summary>
    public const int WallEnergy = 18, WallGems = 20, WallLevel = 7;

    /// <summary>Seconds that the longest film takes, with the way to the server.</summary>
    public const int LongestFilm = 30;
}
