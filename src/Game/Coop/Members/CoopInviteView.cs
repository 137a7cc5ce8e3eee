/*
 * Offers to invite the player whose island is on screen; the host's id is read once in OnShow, so
 * a later tap still goes to that host.
 */
namespace QuayMeadow.Game;

/// <summary>Asks whoever owns the island that is shown to join the player's cooperative.</summary>
public sealed class CoopInviteView : LayoutBase
{
    public Node btn_invite;
    public CoopBadgeItem badge_item;
    public Label tx_desc;

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.CoopInviteView);

    public override void OnShow()
    {
        int host = MapManager.Instance.current_visit_user_id;
        badge_item.SetData(CoopDataManager.Instance.GetBadgeAndFlagIDs());
        tx_desc.Text = UtilsFunc.I18n("Community_word_90", UserNames.OfHost);
        EventListener.Get(btn_invite).onClick = _ =>
        {
            // Ids up to and including NeighbourId get no invitation, and the view stays open.
            if (host <= MapManager.NeighbourId) return;
            CoopDataManager.Instance.InviteJoinnClub(host);
            Hide();
        };
    }
}
