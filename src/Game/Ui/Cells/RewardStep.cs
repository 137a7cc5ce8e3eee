/*
 * Paints one step from the values RewardBar passes to SetData on each refresh; RewardBar then sets
 * the icon's click itself.
 */
namespace QuayMeadow.Game;

/// <summary>A step on a bar that fills up, and what it gives.</summary>
public sealed class RewardStep : Component
{
    public RawImage icon;
    public Label txt_count, txt_progress;
    public Node obj_done, obj_ligth;

    public void SetData(int reward_id, int reward_num, int points, bool is_reach, bool claimed)
    {
        icon.SetTexture(new BagItemData(reward_id).icon);
        icon.SetGreyColor(!is_reach);
        txt_count.Text = $"x{reward_num}";
        txt_progress.Text = $"{points}";
        obj_done.Active = claimed;
        // On only while the reward waits to be taken: reached but not claimed. The icon's button
        // effect below follows this same state.
        obj_ligth.Active = is_reach && !claimed;
        icon.Node.Scale = new(1);
        icon.Node.SetButtonEffect(obj_ligth.Active, is_fade: false);
        ItemTipsView.ShowWhileHeld(icon.Node, reward_id);
    }
}
