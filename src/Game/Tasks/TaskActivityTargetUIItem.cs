namespace QuayMeadow.Game;

/// <summary>A reward along the way, and the points that lead to it.</summary>
public sealed class TaskActivityTargetUIItem : Component
{
    public RawImage tex_icon;
    public Label lbl_count, lbl_points;
    public Node spr_done;

    /// <param name="reward_id">an item or building</param>
    /// <param name="reward_num">how many</param>
    /// <param name="points">that it takes</param>
    /// <param name="done">the player has them</param>
    public void SetData(int reward_id, int reward_num, int points, bool done)
    {
        lbl_count.Text = $"x{reward_num}";
        lbl_points.Text = $"{points}";
        tex_icon.SetTexture(new BagItemData(reward_id).icon);
        spr_done.Active = done;
        ItemTipsView.ShowWhileHeld(tex_icon.Node, reward_id);
    }
}
