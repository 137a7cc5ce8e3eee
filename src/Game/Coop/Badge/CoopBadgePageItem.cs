/*
 * Edits a badge as a row of ids in keys: one for each choice item, in the same order, and the
 * colour last. SetData reads them from the badge's text and wires the buttons. Each pick goes
 * through Choose, which replaces one id and has Refresh redraw the page. The caller hears of it
 * only on confirm, and only if each part shown is earned; it then gets the ids joined by '|'.
 */
namespace QuayMeadow.Game;

/// <summary>Puts a badge together.</summary>
public sealed class CoopBadgePageItem : Component
{
    private const int Emblem = 1, Background = 2;

    /// <summary>In the order of the badge's parts.</summary>
    public CoopBadgeChoiceItem[] choiceItems;
    public RawImage[] color_type;
    public CoopBadgeItem badge_item;
    /// <summary>How a part is earned.</summary>
    public Label tx_tips;
    public Node help_tip;
    public Image btn_confirm;

    private int[] keys = [];

    /// <param name="badge">what it is now</param>
    /// <param name="chosen">gets the new one</param>
    public void SetData(string badge, Action<string> chosen)
    {
        keys = CoopDataManager.GetBadgeAndFlagIDs(badge);
        for (int i = 0; i < choiceItems.Length; i++)
        {
            // The lambda needs a variable of its own: i is shared by the whole loop and would
            // stand at choiceItems.Length when a part is picked.
            int place = i;
            // Places in keys count from 0, the kinds of part from 1: place 0 asks for kind 1.
            choiceItems[i].SetData(CoopDataManager.GetBadgeOrFlagPart(place + 1), keys[place], part => Choose(place, part));
        }
        var colours = CoopDataManager.ColorList;
        for (int i = 0; i < color_type.Length; i++)
        {
            color_type[i].Node.Active = i < colours.Count;
            if (i >= colours.Count) continue;
            int colour = colours[i].id;
            EventListener.Get(color_type[i].Node).onClick = _ => Choose(keys.Length - 1, colour);
        }
        EventListener.Get(help_tip).onClick = static _ => CoopBadgeTipView.Show();
        EventListener.Get(btn_confirm.Node.Parent!).onClick = _ =>
        {
            if (IsEarned) chosen(string.Join('|', keys));
            else HUDController.Tell("co-op_activities.147");
        };
        Refresh();
    }

    private bool IsEarned => choiceItems.All(static it => it.IsEarned);

    private void Choose(int place, int id)
    {
        keys[place] = id;
        Refresh();
    }

    private void Refresh()
    {
        var colours = CoopDataManager.ColorList;
        for (int i = 0; i < Math.Min(colours.Count, color_type.Length); i++) color_type[i].SetTexture(colours[i].id == keys[^1] ? colours[i].icon_current : colours[i].icon_no_selected);
        if (CooperativeColorConfig.GetRow(keys[^1]) is { } colour)
        {
            choiceItems[Emblem].icon.Colour = CoopBadgeItem.ColourOf(colour.badge_color);
            choiceItems[Background].icon.Colour = CoopBadgeItem.ColourOf(colour.mode_color);
        }
        badge_item.SetData(keys);
        btn_confirm.SetGreyColor(!IsEarned);
        // Only the first part not yet earned is explained; the next one follows once that is
        // changed.
        tx_tips.Text = choiceItems.FirstOrDefault(static it => !it.IsEarned)?.HowToEarn ?? UtilsFunc.I18n("Community_word_48");
    }
}
