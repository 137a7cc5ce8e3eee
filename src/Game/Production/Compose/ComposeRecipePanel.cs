/*
 * Shows the recipe of the chosen product and sells what is missing for it. Open resets the choice
 * and the guide; SetData then fills everything in for a product and a workshop, and is called
 * again whenever the data changes, so it must bear repetition. It goes from the ingredients to the
 * level, the time and the workers, and only then to the price of missing parts. The buttons are
 * wired once in OnCreate and work on cur_select_item.
 */
namespace QuayMeadow.Game;

/// <summary>The product that is chosen in a workshop: what it takes, how long, and what of it is missing.</summary>
public sealed class ComposeRecipePanel : Component
{
    /// <summary>From this level on nobody needs to be shown what to drag.</summary>
    public const int GUIDE_LEVEL = 10;

    private const float GuideSeconds = 0.5f;

    public Label lbl_farmer_count, lbl_select_name, lbl_select_cost_time, lbl_cur_select_num, lbl_unlock_level, lbl_parts_cost_gems;
    public Node obj_cost_time, obj_buy_parts, btn_buy_parts, obj_buy_worker, btn_buy_worker, workers, hint;
    public StuffUIItem[] parts;
    public ComposeDragDropItem[] dragDropItems;
    public StuffTipsItem tips_obj;
    [Unbound] public int cur_select_item;

    // until an ingredient has been touched
    private bool guide_ani_flag;

    public void Open()
    {
        guide_ani_flag = true;
        cur_select_item = 0;
        tips_obj.Node.Active = false;
    }

    public void SetData(int item_id, BaseGameObjectData building)
    {
        // A product without a recipe leaves the panel and the earlier choice as they were.
        if (ItemComposeConfig.GetRow(item_id) is not { } recipe) return;
        cur_select_item = item_id;
        for (int i = 0; i < parts.Length; i++) ShowPart(i, recipe, building);
        var product = new BagItemData(item_id);
        bool locked = PlayerDataManager.Instance.Player!.Level < product.unlock;
        lbl_select_name.Text = product.Name;
        lbl_cur_select_num.Text = $"x{BagDataManager.Instance.GetItemCountById(item_id)}";
        obj_cost_time.Active = !locked;
        lbl_unlock_level.Node.Active = locked;
        lbl_unlock_level.Text = UtilsFunc.I18n("ui.requires.level", product.unlock);
        ShowTime(recipe, building.resource_id);

        // The count is capped at what the workshop takes: if it needs 3 and 5 are idle it reads
        // 3/3, with 2 idle it reads 2/3. A workshop already at work has its full number.
        int free = WorkerDataManager.Instance.GetWorkersFor(building), needed = MapBuildingConfig.GetRow(building.resource_id)!.worker_num;
        bool staffed = free >= needed;
        lbl_farmer_count.Text = $"{free}/{needed}";
        // The normal colour is borrowed from a label that is never recoloured here.
        lbl_farmer_count.Colour = staffed ? lbl_cur_select_num.Colour : SettingConfig.Instance.LackColor;
        EventListener.Get(workers).onClick = _ => HUDController.Tell(staffed ? "ui.compose.workers" : "ui.shortage.worker", free, needed);
        obj_buy_worker.Active = !staffed;
        if (!staffed) ComposeDataManager.Instance.RequestAdsWork(building.id);
        // Shortages are shown one at a time: while workers or the level are lacking the price
        // stays 0, which hides the offer for parts, and the hint is hidden too.
        int gems = staffed && !locked ? PriceOfMissing(recipe) : 0;
        obj_buy_parts.Active = gems > 0;
        lbl_parts_cost_gems.Text = $"{gems}";
        hint.Active = staffed && !locked && gems == 0;
    }

    /// <summary>Shows which ingredient to take. A story does that itself, and what is not open yet takes none.</summary>
    public void ShowGuide(int part, bool show)
    {
        show &= !StoryDataManager.Instance.IsCurrentStoryPlaying() && obj_cost_time.Active;
        var arrow = parts[part].spr_guide_arrow;
        // SetData comes here again and again; without this the pulse would start anew each time.
        if (arrow.Active == show) return;
        arrow.Active = show;
        var group = arrow.GetOrAdd<CanvasGroup>();
        // The pulses below loop without end, so they have to be stopped when the arrow is hidden
        // as well as before new ones begin.
        Tween.Kill(arrow);
        Tween.Kill(group);
        if (!show) return;
        (group.Alpha, arrow.Scale) = (1, new(1.2f));
        Tween.Fade(group, 0.5f, GuideSeconds).Ease(Ease.Linear).Loops(-1, true);
        Tween.Scale(arrow, 1, GuideSeconds).Ease(Ease.Linear).Loops(-1, true);
    }

    protected override void OnCreate()
    {
        EventListener.Get(btn_buy_parts).onClick = _ => BuyMissing();
        EventListener.Get(btn_buy_worker).onClick = static _ => GemChargeView.Show(GemChargeView.GemCostType.worker);
        for (int i = 0; i < dragDropItems.Length; i++)
        {
            // The handlers need a copy, because a for loop has one variable for all its rounds:
            // with 3 ingredients each handler would see 3, which is past the end.
            int part = i;
            EventListener.Get(dragDropItems[i].Node).onPress = (_, pressed) =>
            {
                // The first touch ends the automatic guide until the window is opened again; after
                // that the arrow shows only while an ingredient is held.
                guide_ani_flag = false;
                ShowGuide(part, pressed);
            };
        }
    }

    /// <summary>
    /// Pairs ingredients and amounts by position. Needing 5 and having 3 gives 2; having 7 gives
    /// -2, which is dropped. The bag is read when the result is walked through, not when this is
    /// called.
    /// </summary>
    private static IEnumerable<(int Item, int Count)> Missing(ItemComposeConfig recipe) =>
        from cost in recipe.cost_id.Zip(recipe.cost_num)
        let missing = cost.Second - BagDataManager.Instance.GetItemCountById(cost.First)
        where missing > 0
        select (cost.First, missing);

    /// <summary>Gems for all that is missing; 0 also when some of it is not for sale.</summary>
    private static int PriceOfMissing(ItemComposeConfig recipe)
    {
        int sum = 0;
        foreach (var (item, count) in Missing(recipe))
        {
            int price = new BagItemData(item).GemCost();
            // One ingredient without a price spoils the whole offer. Otherwise 2 missing at 3 gems
            // and 1 at 5 make 11.
            if (price == 0) return 0;
            sum += price * count;
        }
        return sum;
    }

    private void BuyMissing()
    {
        // The list is fixed here, so the price, the names and the purchase agree even if the bag
        // changes while the player decides. It needs a chosen product that has a recipe.
        var missing = Missing(ItemComposeConfig.GetRow(cur_select_item)!).ToList();
        CostGemConfirmView.Show(missing.Sum(static it => it.Count * new BagItemData(it.Item).GemCostNotZero()),
            string.Join(", ", missing.Select(static it => new BagItemData(it.Item).NameWithCount(it.Count))),
            () => BagDataManager.Instance.RequestBuyItem([.. missing.Select(static it => it.Item)], [.. missing.Select(static it => it.Count)], null));
    }

    private void ShowPart(int index, ItemComposeConfig recipe, BaseGameObjectData building)
    {
        var part = parts[index];
        part.Node.Active = index < recipe.cost_id.Length;
        // A recipe may have fewer ingredients than there are cells; going on would read past the
        // end of its lists.
        if (!part.Node.Active) return;
        var item = new BagItemData(recipe.cost_id[index]);
        part.tex_icon.SetTexture(item.icon);
        part.ShowNum = item.GoldValue == 0;
        part.DemandNum = recipe.cost_num[index];
        part.CurrentNum = BagDataManager.Instance.GetItemCountById(item.Id);
        // Only the first ingredient is pointed at, and only if there is enough of it to drag: a
        // player of level 9 still sees it, one of level 10 does not.
        ShowGuide(index, index == 0 && guide_ani_flag && part.CurrentNum >= part.DemandNum && PlayerDataManager.Instance.Player!.Level < GUIDE_LEVEL);
        dragDropItems[index].SetData(recipe.id, building);
        EventListener.Get(part.tips).onClick = _ => tips_obj.ShowOver(dragDropItems[index].Node, item, recipe.special_goto.ElementAtOrDefault(index)?.Items);
    }

    private void ShowTime(ItemComposeConfig recipe, int workshop)
    {
        int time = Composing.Time(recipe, AcademyDataManager.Instance.GetAdditionResultTime(workshop, 1), LaboratoryDataManager.Instance.GetCostTimeReduction(workshop));
        string text = UtilsFunc.FormatH2M2S2Trim(time, 2);
        // Any difference from the recipe's own time is shown in green: 600 brought down to 540 is
        // coloured, an unchanged 600 is plain.
        lbl_select_cost_time.Text = time == recipe.cost_time ? text : string.Format(BuffManager.DeepGreenFormat, text);
    }
}
