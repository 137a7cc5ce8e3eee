using System.Globalization;
using Player;

namespace QuayMeadow.Game;

/// <summary>A cooperative in a ranking of the season, or an empty place.</summary>
public class RankedCoopItem : Component
{
    public CoopBadgeItem badge_item;
    public Label tx_name, tx_score;
    public Node data, no_data;

    /// <param name="coop">null when nobody has this place</param>
    /// <param name="tip">tells more about it on a tap</param>
    public void SetData(CooperativeRankGlobal? coop, CoopTip tip)
    {
        (data.Active, no_data.Active) = (coop != null, coop == null);
        EventListener.Get(Node).onClick = _ => { if (coop != null) tip.Show(coop.CooperativeId, coop.Name, badge_item.Node); };
        if (coop == null) return;
        tx_name.Text = coop.Name;
        tx_score.Text = (coop.SeasonScore / 100f).ToString("0.00", CultureInfo.InvariantCulture);
        badge_item.SetData(coop.BadgeAndFlag, coop_division: coop.CoopLevel);
    }
}
