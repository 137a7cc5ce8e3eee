using Player;

namespace QuayMeadow.Game;

/// <summary>What can be said of a trip before the boat is back.</summary>
internal static class TripForecast
{
    /// <summary>Percent for each reward of an island, and at last for the Captain's Box, if a boat left now.</summary>
    /// <param name="island">where to</param>
    /// <param name="luck">the item that it takes along; 0 for none</param>
    public static int[] Odds(IslandConfig island, int luck) => Odds(island, luck, LaboratoryDataManager.Instance.GetOutputBonusByItemID(Trips.Pier));

    /// <summary>The same for a boat that has left.</summary>
    public static int[] Odds(PierShip boat) => Odds(IslandConfig.GetRow(boat.IslandConfigId)!, boat.AdditionItemId,
        boat.BuffStatus == 1 ? LaboratoryDataManager.Instance.GetBuffCoefByTargetIdFromLabCfg(Trips.Pier, BuffType.OutputBonus, calCurrBuff: false) : 1);

    /// <summary>How long it takes; green when the academy has made it shorter.</summary>
    public static string Time(IslandConfig island)
    {
        int seconds = Trips.TimeTo(island, AcademyDataManager.Instance.GetAdditionResultTime(island.id, 2));
        string text = UtilsFunc.formatH2M2S2Timer(seconds);
        return seconds == island.trip_time ? text : string.Format(BuffManager.DeepGreenFormat, text);
    }

    private static int[] Odds(IslandConfig island, int luck, float laboratory) =>
        Trips.OddsAt(island, AcademyDataManager.Instance.getIslandUpgradeProbability(island.id), ItemExProbabilityUpConfig.GetRow(luck), laboratory);
}
