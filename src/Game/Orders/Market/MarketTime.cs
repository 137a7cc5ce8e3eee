namespace QuayMeadow.Game;

/// <summary>The waits of Silas's market, as its windows write them.</summary>
public static class MarketTime
{
    /// <summary>How long Silas is hired.</summary>
    public static string Days(int count) => count == 1 ? UtilsFunc.I18n("businessmanmarket.tips17") : UtilsFunc.I18n("ui.market.days", count);

    /// <summary>In green while the laboratory shortens it.</summary>
    public static string Left(int end, BuffType wait)
    {
        string left = UtilsFunc.formatH2M2S2Timer(Math.Max(0, end - TimeManager.Instance.GetServerTime()));
        bool is_shorter = LaboratoryDataManager.Instance.GetBuffCoefByTargetIdFromLabCfg(BusinessmanMarkets.Building, wait, calCurrBuff: true) < 1;
        return is_shorter ? string.Format(BuffManager.DeepGreenFormat, left) : left;
    }
}
