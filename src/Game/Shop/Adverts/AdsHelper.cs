namespace QuayMeadow.Game;

/// <summary>Shows adverts that pay the player.</summary>
public static class AdsHelper
{
    public enum AdsType { SignIn = 1, Bomb = 2, ChestBox = 3, CandyHouse = 4, MassAds = 5 }

    /// <summary>Whether this machine can show adverts of a kind: nobody delivers any to a desktop, so it never can.</summary>
    public static bool IsAdOpen(AdsType type) => false;

    /// <summary>An advert that cannot be shown pays nothing.</summary>
    /// <param name="type">its kind</param>
    /// <param name="onRewarded">called when it has been watched</param>
    /// <param name="onClosed">called when it is over</param>
    public static void ShowRewardAd(AdsType type, Action? onRewarded, Action? onClosed)
    {
    }
}
