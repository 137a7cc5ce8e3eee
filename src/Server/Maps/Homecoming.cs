using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// What greets the player at home. The client opens a window for each thing that it knows to be due, and many in a row are a nuisance: so
/// beside the present of the day there is one at most. Everything else waits for a later homecoming, and other islands greet with nothing new.
/// </summary>
internal static class Homecoming
{
    [Hears]
    public static void OnEntered(Call call, Entered deed)
    {
        bool isHome = deed.MapId == MapIds.Home && call.IsIntroduced;
        if (isHome) SignIn.Tell(call);
        // the client finds out about these by itself, and in this order: offers that wait
        bool isBusy = !isHome || call.HasWonPlace() || call.HasWonRace() || call.IsAskedHowItWas() || call.HasSeasonNews();
        isBusy |= call.TellEventPresents(isBusy);
        isBusy = isBusy || call.TellGift() || call.TellTripleGift();
        call.OfferSometimes(canSilasCall: !isBusy);
    }
}
