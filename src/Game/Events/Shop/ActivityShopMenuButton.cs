namespace QuayMeadow.Game;

/// <summary>Leads to the stall of the event that runs, from wherever the player is.</summary>
[MenuButton("btn_activity_shop", MenuPlace.Left, 6, Icon = "ui/stall")]
public sealed class ActivityShopMenuButton : MenuButton
{
    public override string[] RefreshAfter => [EventConfig.ACTIVITY_SHOP_INFO_UPDATE];

    public static bool IsShopOpen => ActivityShopDataManager.GetCurAllShopItemID() is [var first, ..]
        && PlayerDataManager.Instance.Player!.Level >= MapConfig.GetRow(ActivityShopItemConfig.GetRow(first)!.map_id)!.unlock;

    protected override bool IsOpen => IsShopOpen;

    protected override void OnClick() => ActivityShopView.Show();
}
