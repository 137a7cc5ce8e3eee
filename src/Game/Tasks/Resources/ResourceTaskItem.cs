namespace QuayMeadow.Game;

/// <summary>A group of resources that is to be cleared. A tap leads to one of them.</summary>
public sealed class ResourceTaskItem : Component
{
    public RawImage item_icon;
    public Label describle_txt;
    public Slider fulfill_slider;
    public Label fulfill_txt;
    public Node ok, obj_reward;

    /// <param name="type">the group</param>
    /// <param name="num">how many are to be cleared</param>
    /// <param name="have_num">how many have been</param>
    /// <param name="tmp_id">the resource that stands for the group</param>
    /// <param name="is_draw">whether the reward has been taken</param>
    public void SetData(int type, int num, int have_num, int tmp_id, bool is_draw)
    {
        var resource = MapResourceConfig.GetRow(tmp_id)!;
        item_icon.SetTexture(resource.icon);
        describle_txt.Text = UtilsFunc.I18n(resource.name);
        fulfill_slider.Value = (float)have_num / num;
        fulfill_txt.Text = $"{have_num}/{num}";
        ok.Active = is_draw;
        obj_reward.Active = !is_draw;
        EventListener.Get(Node).onClick = _ =>
        {
            if (have_num >= num) return;
            TaskDataManager.Instance.TaskGoto((int)TaskGotoType.ResourceGroup, type, true, false, -1, false, false);
            GUIManager.Instance.HideLayout(LayoutType.ResourceTaskView);
        };
    }
}
