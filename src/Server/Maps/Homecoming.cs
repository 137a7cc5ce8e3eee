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
        // the client finds out about these by itself
        bool isBusy = call.IsAskedHowItWas() | (call.IsIntroduced && call.HasSeasonNews()) | !isHome;
        isBusy = isBusy || call.TellPlaces();
        isBusy |= call.TellEventPresents(isBusy);
        isBusy = isBusy || call.TellGift() || call.TellTripleGift();
        call.OfferSometimes(canSilasCall: !isBusy);
    }
}
