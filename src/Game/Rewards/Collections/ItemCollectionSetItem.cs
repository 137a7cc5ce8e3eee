/*
 * Fills one shelf from a set's row and the bag, and hands the set in on a click. SetData writes
 * the shown as well as the hidden state of its parts, so a cell can be filled again with another
 * set. The click starts the effects, then Claim changes the cached bag and sends the request.
 */
namespace QuayMeadow.Game;

/// <summary>A set on its shelf, with what it is worth.</summary>
public sealed class ItemCollectionSetItem : Component
{
    public Label lbl_name, lbl_have_nums, lbl_nums_1, lbl_nums_2, lbl_source;
    public ItemCollectionUIItem[] target_items;
    public RawImage tex_icon_1, tex_icon_2;

    /// <summary>The foot of the cabinet.</summary>
    public Node tex_last_bottom;

    public Node btn_claim;

    /// <param name="id">the set</param>
    /// <param name="show_last_bottom">it is on the lowest shelf</param>
    /// <param name="celebrate">gets the place of its pieces when they are handed in</param>
    public void SetData(int id, bool show_last_bottom, Action<Node> celebrate)
    {
        var set = ItemCollectionConfig.GetRow(id)!;
        lbl_name.Text = UtilsFunc.I18n(set.name);
        for (int i = 0; i < target_items.Length; i++)
        {
            // Slots beyond the set's pieces are hidden: a set of three uses indexes 0 to 2.
            target_items[i].Node.Active = i < set.set_ids.Length;
            if (i < set.set_ids.Length) target_items[i].SetData(set.set_ids[i]);
        }
        ShowReward(tex_icon_1, lbl_nums_1, set, 0);
        ShowReward(tex_icon_2, lbl_nums_2, set, 1);
        // With 0 copies the source is shown, with 1 the button alone, with 2 the button and "x2".
        int copies = set.Copies(BagDataManager.Instance.GetItemCountById);
        btn_claim.Active = copies > 0;
        lbl_source.Node.Active = copies < 1;
        lbl_source.Text = ItemSources.WordsFor(set);
        lbl_have_nums.Node.Active = copies > 1;
        lbl_have_nums.Text = $"x{copies}";
        tex_last_bottom.Active = show_last_bottom;
        // The list asks the same HeightOf for its item sizes, so a change there keeps cell and
        // list in step.
        Node.Rect!.SizeDelta = Node.Rect.SizeDelta with { Y = ItemCollectionView.HeightOf(show_last_bottom) };
        EventListener.Get(btn_claim).onClick = _ =>
        {
            if (Input.IsSecondClick) return;
            celebrate(target_items[target_items.Length / 2].Node);
            SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.task_finish_appear);
            foreach (var piece in target_items) ButtonEffect.Bounce(piece.Node);
            Claim(set);
        };
    }

    /// <summary>
    /// The ids and numbers of a row's rewards run in parallel, and SetData reads indexes 0 and 1 of
    /// both.
    /// </summary>
    private static void ShowReward(RawImage icon, Label count, ItemCollectionConfig set, int index)
    {
        icon.SetTexture(new BagItemData(set.reward_ids[index]).icon);
        count.Text = $"{set.reward_nums[index]}";
        ItemTipsView.ShowWhileHeld(icon.Node, set.reward_ids[index]);
    }

    private void Claim(ItemCollectionConfig set)
    {
        UIItemAnimationManager.Instance.PlayClaimRewardsAnim(new BagItemData(set.reward_ids[0]), tex_icon_1.Node.Position);
        UIItemAnimationManager.Instance.PlayClaimRewardsAnim(new BagItemData(set.reward_ids[1]), tex_icon_2.Node.Position);
        // The spread calls UpdateBagCache for each piece before Request runs, so one copy has left
        // the cached bag by then; the results go along as pending.
        NetworkManager.Instance.Request("sell_collection", new() { { "id", set.id } }, pending: [.. set.set_ids.Select(static it => BagDataManager.Instance.UpdateBagCache(it, -1))]);
    }
}
