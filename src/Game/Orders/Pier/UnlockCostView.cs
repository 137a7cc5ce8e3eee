using Player;

namespace QuayMeadow.Game;

/// <summary>What opening something costs. What is missing can be bought piece by piece.</summary>
public sealed class UnlockCostView : LayoutBase
{
    public Node btn_unlock;
    public Label txt_title, txt_unlock, txt_not_enough;
    public UnlockCostItem[] cost_items;
    public StuffTipsItem tipsItem;

    private List<StructIDNum> _need_items = [];

    /// <param name="sz_title">already in the player's language, like the other texts</param>
    /// <param name="sz_unlock">on the button</param>
    /// <param name="sz_no_enough">in its place, as long as something is missing</param>
    /// <param name="need">all that it takes</param>
    /// <param name="call_back">runs when the player has all and agrees</param>
    public static void Show(string sz_title, string sz_unlock, string sz_no_enough, List<StructIDNum> need, Action call_back) =>
        GUIManager.Instance.ShowLayout<UnlockCostView>(view => view.SetData(sz_title, sz_unlock, sz_no_enough, need, call_back));

    /// <summary>For an island that boats cannot sail to yet.</summary>
    public static void ShowIsland(IslandConfig island) => Show(UtilsFunc.I18n("wharf.title.unlock", UtilsFunc.I18n(island.name)), UtilsFunc.I18n("btn.wharf.unlock"), UtilsFunc.I18n("wharf.text.lack"),
        island.unlock_cost.ConvertAll(static it => new StructIDNum { ItemId = it.id, ItemNum = it.num }), () => IslandDataManager.Instance.RequestUnlockIsland(island.id));

    public override void OnShow()
    {
        Listen(EventConfig.PLAYER_INFO_UPDATE, Refresh);
        Listen(EventConfig.BAG_INFO_UPDATE, Refresh);
    }

    public void SetData(string sz_title, string sz_unlock, string sz_no_enough, List<StructIDNum> need, Action call_back)
    {
        _need_items = need;
        txt_title.Text = sz_title;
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
        for (int i = 0; i < cost_items.Length; i++)
        {
            cost_items[i].Node.Active = i < _need_items.Count;
            if (!cost_items[i].Node.Active) continue;
            var cost = _need_items[i];
            cost_items[i].SetData(cost.ItemId, cost.ItemNum);
            EventListener.Get(cost_items[i].Node).onClick = it => tipsItem.GrowOver(it, new(cost.ItemId), LeaveFor);
        }
        btn_unlock.Active = _need_items.TrueForAll(static it => BagDataManager.Instance.GetItemCountById(it.ItemId) >= it.ItemNum);
        txt_not_enough.Node.Active = !btn_unlock.Active;
    }

    /// <summary>The player goes to where something comes from.</summary>
    private void LeaveFor()
    {
        Hide();
        GUIManager.Instance.HideLayout(LayoutType.IslandChooseView);
        GUIManager.Instance.HideLayout(LayoutType.IslandOverviewView);
    }
}
