/*
 * Lists what the academy can work on and counts the player's materials, both again on each change
 * to the academy or the bag. The rows are not kept here: AcademyDataManager rebuilds its own list
 * on each refresh, and a cell gets only an index, which its setData looks up there.
 */
namespace QuayMeadow.Game;

/// <summary>The academy: its materials, and all that it can make better.</summary>
public sealed class AcademyOverviewView : LayoutBase
{
    private static readonly int[] Resouce_id = AcademyNeedsConfig.Materials;

    public Node btn_help;
    public ListView lv_building;
    /// <summary>The materials, with how many the player has.</summary>
    public RawImage[] Resouce;
    public Label[] Resouce_num;

    private int building_num;

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.AcademyOverviewView);

    public override void OnShow()
    {
        Listen(EventConfig.ACADEMY_INFO_UPDATE, BuildingRefrush);
        Listen(EventConfig.BAG_INFO_UPDATE, BuildingRefrush);
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        EventListener.Get(btn_help).onClick = static _ => HelpView.Show(UtilsFunc.I18n("Academy.notice"));
        lv_building.item_temp.Active = false;
        lv_building.getItemCountHandler = () => building_num;
        lv_building.updateItemHandler = static (cell, index) => cell.Get<AcademyBuildingItem>()!.setData(index);
        // Slot i shows material i, so the window may not have more slots than Resouce_id has
        // entries.
        for (int i = 0; i < Resouce.Length; i++)
        {
            Resouce[i].SetTexture(new BagItemData(Resouce_id[i]).icon);
            ItemTipsView.ShowWhileHeld(Resouce[i].Node, Resouce_id[i]);
        }
        BuildingRefrush([]);
    }

    public override void OnHide() => MainMenuView.Show(false);

    public void BuildingRefrush(object[] param)
    {
        // Goes before ReloadData, since it refills the list that the cells index into; an index
        // past its end gives row 0.
        building_num = AcademyDataManager.Instance.getAllUnlockBuilding().Count;
        lv_building.ReloadData();
        for (int i = 0; i < Resouce_num.Length; i++) Resouce_num[i].Text = $"{BagDataManager.Instance.GetItemCountById(Resouce_id[i])}";
    }
}
