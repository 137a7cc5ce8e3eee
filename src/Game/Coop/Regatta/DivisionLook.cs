namespace QuayMeadow.Game;

/// <summary>How a division of the regatta is called, and its crest.</summary>
public static class DivisionLook
{
    private const string Crests = "spr_coop_activity";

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

    extension(SpriteRenderer crest)
    {
        /// <summary>The same on the map.</summary>
        public void SetDivision(int division)
        {
            if (CoopRankDistributionConfig.GetRow(division) is { } row) crest.SetSprite(Crests, row.icon);
            else crest.SetSprite();
        }
    }
}
