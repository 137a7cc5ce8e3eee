using Player;

namespace QuayMeadow.Game;

/// <summary>What opening something costs. What is missing can be bought piece by piece.</summary>
public sealed class UnlockCostView : LayoutBase
{
    public Node mask, btn_close, btn_unlock;
    public Label lbl_title, txt_unlock, txt_not_enough;
    public BuildBuildingConditionItem[] cost_items;
    public StuffTipsItem tipsItem;

    private MapBuildingCostConfig costs = new();

    /// <param name="sz_title">already in the player's language, like the other texts</param>
    /// <param name="sz_unlock">on the button</param>
    /// <param name="sz_no_enough">in its place, as long as something is missing</param>
    /// <param name="need">all that it takes</param>
    /// <param name="call_back">runs when the player has all and agrees</param>
    public static void Show(string sz_title, string sz_unlock, string sz_no_enough, List<StructIDNum> need, Action call_back) =>
        GUIManager.Instance.ShowLayout<UnlockCostView>(view => view.SetData(sz_title, sz_unlock, sz_no_enough, need, call_back));

    /// <summary>For an island that boats cannot sail to yet.</summary>
    public static void ShowIsland(IslandConfig island) => Show(UtilsFunc.I18n("wharf.title.unlock"), UtilsFunc.I18n("btn.wharf.unlock"), UtilsFunc.I18n("wharf.text.lack"),
        island.unlock_cost.ConvertAll(static it => new StructIDNum { ItemId = it.id, ItemNum = it.num }), () => IslandDataManager.Instance.RequestUnlockIsland(island.id));

    public override void OnShow()
    {
        Listen(EventConfig.PLAYER_INFO_UPDATE, Refresh);
        Listen(EventConfig.BAG_INFO_UPDATE, Refresh);
        EventListener.Get(mask).onClick = EventListener.Get(btn_close).onClick = Hide;
    }

    public void SetData(string sz_title, string sz_unlock, string sz_no_enough, List<StructIDNum> need, Action call_back)
    {
        costs = new() { cost_ids = [.. need.Select(static it => it.ItemId)], cost_nums = [.. need.Select(static it => it.ItemNum)] };
        lbl_title.Text = sz_title;
        txt_unlock.Text = sz_unlock;
        txt_not_enough.Text = sz_no_enough;
        EventListener.Get(btn_unlock).onClick = _ =>
        {
            call_back();
            Hide();
        };
        tipsItem.Node.Active = false;
        Refresh();
    }

    private void Refresh()
    {
        btn_unlock.Active = BuildBuildingConditionItem.Fill(cost_items, costs, hide_help: true);
        txt_not_enough.Node.Active = !btn_unlock.Active;
        foreach (var (cell, item) in cost_items.Zip(costs.cost_ids))
            EventListener.Get(cell.Node).onClick = it => tipsItem.GrowOver(it, new(item), LeaveFor);
    }

    /// <summary>The player goes to where something comes from.</summary>
    private void LeaveFor()
    {
        Hide();
        GUIManager.Instance.HideLayout(LayoutType.IslandChooseView);
        GUIManager.Instance.HideLayout(LayoutType.IslandOverviewView);
    }
}
