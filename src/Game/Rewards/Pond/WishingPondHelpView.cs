/*
 * Explains one pond from its config row: SetData pairs pictures with texts, and Fill puts them
 * into the fixed slots of the layout.
 */
namespace QuayMeadow.Game;

/// <summary>What things are worth to a pond, and what comes up for them.</summary>
public sealed class WishingPondHelpView : LayoutBase
{
    public RawImage[] things, treasures;
    public Label[] worths, needs;
    public Label words;

    public static void Show(WishingPoolConfig pond) => GUIManager.Instance.ShowLayout<WishingPondHelpView>(view => view.SetData(pond));

    public void SetData(WishingPoolConfig pond)
    {
        words.Text = UtilsFunc.I18n("wishingpool.help", pond.cost_count);
        Fill(things, worths, [.. pond.cost_ids.Select(static it => (it, $"{ItemConfig.GetRow(it)!.energy_value}"))]);
        // Zip stops at the shorter list, so a picture without a threshold is left out; a threshold
        // of 40 reads "40+".
        Fill(treasures, needs, [.. pond.wish_count_ids.Zip(pond.normal_rewards_needs, static (picture, from) => (picture, $"{from}+"))]);
    }

    /// <summary>
    /// Spare slots are hidden and content beyond the last picture is dropped. The labels must reach
    /// as far as the slots that are filled.
    /// </summary>
    private static void Fill(RawImage[] pictures, Label[] words, (int Item, string Words)[] content)
    {
        for (int i = 0; i < pictures.Length; i++)
        {
            pictures[i].Node.Active = i < content.Length;
            if (i >= content.Length) continue;
            pictures[i].SetTexture(new BagItemData(content[i].Item).icon);
            words[i].Text = content[i].Words;
            ItemTipsView.ShowWhileHeld(pictures[i].Node, content[i].Item);
        }
    }
}
