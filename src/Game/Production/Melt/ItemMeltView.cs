/*
 * Shows one furnace and keeps it current. SetData chooses the building and draws what stays the
 * same, then UpdateStuffs draws what changes: stock, ingredients and passes. Player, bag and melt
 * events, listened for from OnShow, run UpdateStuffs again. The pouring itself is done by the
 * MeltDragDropItem of each slot, which ShowStuff supplies with its ingredient and building.
 * ShowEffect is a separate path, called by pass index to fly the product to its icon.
 */
namespace QuayMeadow.Game;

/// <summary>The window of a furnace, around the furnace itself: what it takes, what it gives, and how full its passes are.</summary>
public sealed class ItemMeltView : BuildingWindow
{
    private const float FlightSeconds = 0.4f;

    /// <summary>How large the product is shown on an ingredient that counts so many points.</summary>
    public float scale_1, scale_2, scale_3, scale_5, scale_max;

    public Label target_name, target_num;
    public RawImage target_icon, effect_icon;
    public MeltPassItem[] pass;
    public StuffUIItem[] items_obj;
    public MeltDragDropItem[] items;
    public StuffTipsItem tips_obj;

    private MapBuildingConfig Row => MapBuildingConfig.GetRow(m_building_data!.resource_id)!;

    /// <summary>A pass has become full: its product flies out of it.</summary>
    public static void s_ShowEffect(int index)
    {
        // With no live window there is nothing to animate, and the call does nothing.
        if (GUIManager.Live<ItemMeltView>() is { } view) view.ShowEffect(index);
    }

    public override void OnShow()
    {
        base.OnShow();
        Listen(EventConfig.PLAYER_INFO_UPDATE, UpdateStuffs);
        Listen(EventConfig.BAG_INFO_UPDATE, UpdateStuffs);
        Listen(EventConfig.MELT_INFO_UPDATE, UpdateStuffs);
        effect_icon.Node.Active = tips_obj.Node.Active = false;
    }

    public void SetData(BaseGameObjectData building)
    {
        // Has to come first, because Row and UpdateStuffs both read the building.
        SetBuilding(building);
        var product = new BagItemData(Row.compose_item_id[0]);
        target_icon.SetTexture(product.icon);
        effect_icon.SetTexture(product.icon);
        target_name.Text = $"{product.Name} x{Row.compose_item_num[0]}";
        foreach (var one in pass)
        {
            one.ResetSliderValue();
            one.tex_thumb.SetTexture(product.icon);
        }
        UpdateStuffs();
    }

    public void UpdateStuffs()
    {
        // An event can call this while no building is set, and Row would then fail.
        if (m_building_data is not { } building) return;
        int product = Row.compose_item_id[0];
        // Energy is counted with the player and not in the bag, so it needs its own source.
        int stock = product == ItemIds.Energy ? PlayerDataManager.Instance.GetCurPower() : BagDataManager.Instance.GetItemCountById(product);
        target_num.Text = UtilsFunc.I18n("ui.youhave.title", stock);
        for (int i = 0; i < items_obj.Length; i++)
        {
            // Slots beyond the ingredients of this furnace are hidden; items and items_obj share
            // one index, so their order must match.
            items_obj[i].Node.Active = i < Row.melt_from.Length;
            if (i < Row.melt_from.Length) ShowStuff(i, new BagItemData(Row.melt_from[i]), product);
        }
        var info = MeltDataManager.Instance.GetMeltInfoById(building.id);
        // The window must not have more pass slots than info.pass has entries, or the index runs
        // out of range.
        for (int i = 0; i < pass.Length; i++) pass[i].SetData(i, info.pass[i], info.max_point);
    }

    public void ShowEffect(int index)
    {
        var icon = effect_icon.Node;
        // The passes share one flying icon, so a flight still under way is ended before the next
        // starts from its own pass.
        Tween.Kill(icon);
        icon.Position = pass[index].obj_full.Position;
        icon.Active = true;
        TweenHelper.DOMoveParabola(icon, target_icon.Node.Position, FlightSeconds, onComplete: () =>
        {
            icon.Active = false;
            ButtonEffect.Bounce(target_icon.Node);
        });
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.item_finish);
    }

    private void ShowStuff(int place, BagItemData item, int product)
    {
        var stuff = items_obj[place];
        stuff.ShowOwned(item, BagDataManager.Instance.GetItemCountById(item.Id));
        stuff.tex_point.SetTexture(new BagItemData(product).icon);
        stuff.tex_point.Node.Scale = new(ScaleOf(ItemConfig.GetRow(item.Id)!.energy_value));
        items[place].SetData(item.Id, m_building_data!);
        EventListener.Get(stuff.tips).onClick = _ =>
        {
            // a finger that has poured it in asks nothing
            if (items[place].num == 0) tips_obj.ShowOver(items[place].Node, item);
        };
    }

    /// <summary>
    /// Only 1, 2, 3 and 5 have a scale of their own; 4 points get scale_max just as 6 do.
    /// </summary>
    private float ScaleOf(int points) => points switch
    {
        1 => scale_1,
        2 => scale_2,
        3 => scale_3,
        5 => scale_5,
        _ => scale_max,
    };
}
