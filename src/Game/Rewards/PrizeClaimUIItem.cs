/*
 * Shows one prize and hooks up its button: the item type picks both the label and the action. Take
 * plays the animation and sends prize_accept, while Place hands the prize over to the map camera.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>One prize. An item is taken at once, what has to stand somewhere is placed on the player's island.</summary>
public sealed class PrizeClaimUIItem : Component
{
    public RawImage texIcon;
    public Label lblName, lblCount, lblBtnClaim;
    public Node btnClaim;

    public void SetData(Prize prize)
    {
        var item = new BagItemData(prize.ResourceId);
        texIcon.SetTexture(item.icon);
        lblName.Text = item.Name;
        lblCount.Text = $"{prize.Count}";
        lblBtnClaim.Text = UtilsFunc.I18n(item.type == BagItemType.item ? "button.receive" : "ui.install.tips");
        EventListener.Get(btnClaim).onClick = _ =>
        {
            if (item.type == BagItemType.item) Take(prize, item);
            else if (MapManager.Instance.CurMapId == MapIds.Home) Place(prize);
            else HUDController.Tell("only.place.farm");
        };
    }

    private void Take(Prize prize, BagItemData item)
    {
        UIItemAnimationManager.Instance.PlayClaimRewardsAnim(item, texIcon.Node.Position);
        NetworkManager.Instance.Request("prize_accept", new() { { "prize_id", prize.Id } }, pending: BagDataManager.Instance.AddPrizeCache(prize.Id));
    }

    private static void Place(Prize prize)
    {
        // The list is hidden before placing starts at the middle of the screen, and the prize's
        // own id is passed, not its ResourceId.
        GUIManager.Instance.HideLayout(LayoutType.PrizeClaimView);
        MapCameraController.instance!.PreCreatBuilding(prize.Id, Host.ScreenSize / 2, isPrize: true);
    }
}
