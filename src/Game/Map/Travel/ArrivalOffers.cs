using System.Collections;

namespace QuayMeadow.Game;

/// <summary>The windows that open by themselves for a player who has arrived on a map: one after the other, until none is due.</summary>
public sealed class ArrivalOffers : SessionSingleton<ArrivalOffers>
{
    private static readonly (ArrivalOfferAttribute Mark, BoundMethod Method)[] offers = [.. Marked.Methods<ArrivalOfferAttribute>().OrderBy(static it => it.Mark.Order)];

    private ShownMap? greeted;

    /// <summary>Nothing opens by itself: somebody wants to see just what they have asked for.</summary>
    public bool IsQuiet { get; set; }

    /// <summary>Whether the player has one of them before them.</summary>
    public bool IsOffering { get; private set; }

    /// <summary>Shows them once for each arrival. Each waits until the player has nothing else before them, however the last one was closed.</summary>
    internal IEnumerator Open(MapManager map)
    {
        var here = map.Shown;
        if (here == greeted) yield break;
        greeted = here;
        map.IsLoginFinish = false;
        if (InTurn.Instance.HasMore) yield return Free(map);
        bool has_news = false;
        foreach (var (mark, offer) in offers)
        {
            if (IsQuiet || map.Shown != here) break;
            if (mark.Waits && (has_news || !map.IsAtHome) || offer.Call() is not true) continue;
            has_news |= mark.Waits;
            // whoever taps through a talk, or closes the last offer, must not buy anything with it
            LateTaps.Take();
            IsOffering = true;
            yield return Free(map);
            IsOffering = false;
        }
        if (map.Shown != here) yield break;
        map.IsLoginFinish = true;
        Journey.Instance.GoOn();
    }

    /// <summary>Waits until the player has nothing before them, or has left. What was closed may have asked for more to show: that comes first.</summary>
    private static IEnumerator Free(MapManager map)
    {
        var here = map.Shown;
        do yield return null;
        // who sets out still stands on the old map for a while, and would meet on the next one what opens now
        while (map.Shown == here && (SwitchSceneView.IsOpen || GUIManager.Instance.IsAnyOpen || NetworkManager.Instance.IsPosting() || InTurn.Instance.HasMore));
    }
}
