/*
 * Shows the materials in the bag, the running buffs and the list of mixtures. OnShow wires the
 * list and listens to changes of the bag and of the buffs; each of them leads to Refresh, which
 * fills all three parts again from the data managers. The cells share one tips panel, which the
 * view hands to them.
 */
namespace QuayMeadow.Game;

/// <summary>The laboratory: what can be mixed, of what, and what is at work. A mixture is dragged to a free place.</summary>
public sealed class LaboratoryView : LayoutBase
{
    public Node btn_tips;
    /// <summary>The places for what is at work.</summary>
    public LaboratoryBuffInfoItem[] cur_active_buffs;
    public RawImage[] cost_items;
    public Label[] cost_item_nums;
    public ListView lv_buffs;
    public LaboratoryTipsItem obj_tips;

    /// <summary>
    /// Row numbers behind the cells, by index; Refresh must fill it before it reloads the list.
    /// </summary>
    private readonly List<int> showing_buffs = [];

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.LaboratoryView);

    public override void OnShow()
    {
        Listen(EventConfig.BAG_INFO_UPDATE, Refresh);
        Listen(EventConfig.BUFF_INFO_UPDATE, Refresh);
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        EventListener.Get(btn_tips).onClick = static _ => HelpView.Show(UtilsFunc.I18n("Laboratory.notice"));
        obj_tips.Node.Active = lv_buffs.item_temp.Active = false;
        lv_buffs.getItemCountHandler = () => showing_buffs.Count;
        lv_buffs.updateItemHandler = (cell, index) =>
        {
            var item = cell.Get<LaboratoryBuffItem>()!;
            item.tips_item = obj_tips;
            item.SetData(showing_buffs[index]);
        };
        // Comes last, since it reloads the list and needs the handlers set above.
        Refresh([]);
    }

    public override void OnHide() => MainMenuView.Show(false);

    public void Refresh(object[] param)
    {
        var materials = LaboratoryConfig.GetCostIDs();
        for (int i = 0; i < cost_items.Length; i++)
        {
            cost_items[i].Node.Active = i < materials.Count;
            if (i < materials.Count) ShowMaterial(i, materials[i]);
        }
        // Ended buffs are removed before BUFF_INFO_UPDATE is posted, so the Refresh which that
        // event causes does not find them again and post without end.
        var running = LaboratoryDataManager.Instance.GetCurActiveBuffs();
        for (int i = 0; i < cur_active_buffs.Length; i++)
        {
            // With 2 running and 3 places, the third becomes free and accepts a drop.
            if (i < running.Count) cur_active_buffs[i].SetBuffInfo(running[i].Id);
            else cur_active_buffs[i].SetEmptyInfo();
        }
        showing_buffs.Clear();
        showing_buffs.AddRange(LaboratoryConfig.config.Keys.Where(LaboratoryDataManager.Instance.IsBuffShouldShow));
        lv_buffs.ReloadData();
    }

    private void ShowMaterial(int place, int item)
    {
        cost_items[place].SetTexture(new BagItemData(item).icon);
        cost_item_nums[place].Text = $"{BagDataManager.Instance.GetItemCountById(item)}";
        ItemTipsView.ShowWhileHeld(cost_items[place].Node, item);
    }
}
