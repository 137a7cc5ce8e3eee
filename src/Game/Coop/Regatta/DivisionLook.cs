namespace QuayMeadow.Game;

/// <summary>How a division of the regatta is called, and its crest.</summary>
public static class DivisionLook
{
    public const string Crests = "spr_coop_activity";

    public static string NameOf(int division) => CoopRankDistributionConfig.GetRow(division) is { } row ? UtilsFunc.I18n(row.name) : "";

    extension(Image image)
    {
        /// <summary>Shows the crest of a division; nothing when there is no such division.</summary>
        public void SetDivision(int division)
        {
            if (CoopRankDistributionConfig.GetRow(division) is { } row) image.SetSprite(Crests, row.icon);
            else image.SetSprite();
        }
    }
}
