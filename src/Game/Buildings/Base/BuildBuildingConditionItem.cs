namespace QuayMeadow.Game;

/// <summary>One kind of goods that a step of work costs: how many there are, and the ways to what is missing.</summary>
public sealed class BuildBuildingConditionItem : Component
{
    private const float MarkFadeSeconds = 1, MarkRiseSeconds = 1.2f;
    private const int MarkDepth = 30;

    public RawImage texIcon;
    public Label lblName, lblCount, gem_num;
    /// <summary>There is enough of it.</summary>
    public Node mark;
    public Node btn_use_gem, btn_help;
    public StuffTipsItem item_desc_tips;

    // it comes with a movement once in each showing
    private bool markShouldShow = true;
    private float? mark_place;

    /// <summary>Shows all that a step costs.</summary>
    /// <param name="cells">those that are left over are hidden</param>
    /// <param name="cost">the step</param>
    /// <param name="hide_help">the player is to find the goods alone</param>
    /// <returns>whether everything is there</returns>
    public static bool Fill(BuildBuildingConditionItem[] cells, MapBuildingCostConfig cost, bool hide_help)
    {
        bool pulses = false;
        for (int i = 0; i < cells.Length; i++)
        {
            var cell = cells[i];
            cell.Node.Active = i < cost.cost_ids.Length;
            if (!cell.Node.Active) continue;
            // one pulsing button is an offer, three are noise
            pulses |= cell.UpdateGemButton(cost, i, !pulses);
            cell.SetData(cost, i, hide_help, () =>
            {
                foreach (var other in cells)
                    if (other != cell) other.item_desc_tips.Node.Active = false;
            });
        }
        return IsMet(cost);
    }

    /// <summary>Whether the player has all that a step costs.</summary>
    public static bool IsMet(MapBuildingCostConfig cost) => FindMissing(cost) == null;

    /// <summary>The first of its goods of which there are too few.</summary>
    public static int? FindMissing(MapBuildingCostConfig cost)
    {
        for (int i = 0; i < cost.cost_ids.Length; i++)
            if (Lack(cost, i) > 0) return cost.cost_ids[i];
        return null;
    }

    /// <summary>What cannot be made yet, or has no price, is not for sale.</summary>
    /// <returns>whether it is offered for gems</returns>
    public bool UpdateGemButton(MapBuildingCostConfig cost, int index, bool is_anim)
    {
        btn_use_gem.Active = Lack(cost, index) > 0 && ItemConfig.GetRow(cost.cost_ids[index]) is { level: not 0 } item
            && PlayerDataManager.Instance.Player?.Level >= item.unlock && TaskDataManager.Instance.CanOutputByID(item.id);
        btn_use_gem.SetButtonEffect(btn_use_gem.Active && is_anim, false);
        return btn_use_gem.Active;
    }

    /// <param name="cost">the step</param>
    /// <param name="index">which of its goods</param>
    /// <param name="forceHideHelp">the player is to find it alone</param>
    /// <param name="on_click_help">called when there is no way to lead to, and the goods are explained instead</param>
    public void SetData(MapBuildingCostConfig cost, int index, bool forceHideHelp, Action on_click_help)
    {
        int item_id = cost.cost_ids[index], need = cost.cost_nums[index], lack = Lack(cost, index);
        var item = new BagItemData(item_id);
        texIcon.SetTexture(item.icon);
        lblName.Text = item.Name;
        lblCount.Text = $"{need - lack}/{need}";
        lblCount.Colour = lack > 0 ? SettingConfig.Instance.LackColor : SettingConfig.Instance.FullColor;
        gem_num.Text = $"{Math.Max(0, lack) * item.GemCost()}";
        item_desc_tips.Node.Active = false;
        item_desc_tips.SetData(item_id);
        ShowMark(lack <= 0);
        btn_help.Active = !forceHideHelp && lack > 0;
        btn_help.SetButtonEffect(lack > 0, false);

        EventListener.Get(btn_help).onClick = _ => Help();
        EventListener.Get(Node).onClick = _ => { if (!forceHideHelp) Help(); };
        EventListener.Get(btn_use_gem).onClick = _ => CostGemConfirmView.Show(
            Lack(cost, index) * item.GemCost(), item.NameWithCount(Lack(cost, index)), () => BagDataManager.Instance.RequestBuyItem(item_id, Lack(cost, index), null));

        void Help()
        {
            var ways = TaskDataManager.Instance;
            if (Lack(cost, index) <= 0) return;
            if (ways.GotoResourceByOutput(item_id, true, false) || ways.GotoChestByOutput(item_id, true, false))
            {
                GUIManager.Instance.HideLayout(LayoutType.BuildBuildingsView);
                GUIManager.Instance.HideLayout(LayoutType.DecorateBuildingView);
                return;
            }
            // the last look around has told that there is nothing: here stands what helps
            GUIManager.Instance.HUDController.HideUITips();
            item_desc_tips.Node.Active = true;
            on_click_help();
        }
    }

    protected override void OnDisable() => markShouldShow = true;

    private static int Lack(MapBuildingCostConfig cost, int index) =>
        cost.cost_nums[index] - BagDataManager.Instance.GetItemCountById(cost.cost_ids[index]);

    private void ShowMark(bool enough)
    {
        mark.Active = enough;
        if (!enough || !markShouldShow) return;
        markShouldShow = false;
        float place = mark_place ??= mark.Rect!.Anchored.Y;
        var picture = mark.Get<Image>()!;
        Tween.Kill(mark);
        Tween.Kill(picture);
        picture.Colour = picture.Colour with { A = 0 };
        mark.Rect!.Anchored = mark.Rect.Anchored with { Y = place - MarkDepth };
        Tween.Fade(picture, 1, MarkFadeSeconds);
        Tween.AnchoredY(mark, place, MarkRiseSeconds).Ease(Ease.OutElastic);
    }
}
