namespace QuayMeadow.Game;

/// <summary>A group of resources that is to be cleared. A tap leads to one of them.</summary>
public sealed class ResourceTaskItem : Component
{
    public RawImage item_icon;
    public Label describle_txt;
    public Slider fulfill_slider;
    public Label fulfill_txt;
    public Node ok, obj_reward;
    /// <summary>What a target of an event's map pays that is open again.</summary>
    public Node btn_claim, coins;
    public RawImage reward_icon;
    public Label tx_reward_num;

    /// <param name="type">the group</param>
    /// <param name="num">how many are to be cleared</param>
    /// <param name="have_num">how many have been</param>
    /// <param name="tmp_id">the resource that stands for the group</param>
    /// <param name="is_draw">whether the reward has been taken</param>
    public void SetData(int type, int num, int have_num, int tmp_id, bool is_draw)
    {
        var resource = MapResourceConfig.GetRow(tmp_id)!;
        Show(resource.icon, UtilsFunc.I18n("resourcetask.like", UtilsFunc.I18n(resource.name)), have_num, num, is_draw);
        btn_claim.Active = coins.Active = false;
        obj_reward.Active = !is_draw;
        EventListener.Get(Node).onClick = _ =>
        {
            if (have_num >= num) return;
            TaskDataManager.Instance.TaskGoto(new(TaskGotoType.ResourceGroup, type, InFog: true));
            GUIManager.Instance.HideLayout(LayoutType.ResourceTaskView);
        };
    }

    /// <param name="index">a target of an event's map that is open again</param>
    /// <param name="tell">says what its coins are for, over their picture</param>
    public void SetData(int index, Action<Node> tell)
    {
        var retro = ActivityRetroDataManager.Instance;
        var (row, coin) = (RetroTaskConfig.GetRow(retro.CurMapId())!, retro.GetCurMapRetroCoin()!);
        var (target, type) = (row.achieve_target[index], RetroTaskTypeConfig.GetRow(row.achieve_target[index].task_id)!);
        var state = retro.GetRetroTaskList()?.RetroTasks.Find(it => it.TaskId == target.task_id) ?? new();
        Show(type.icon, UtilsFunc.I18n(type.desc), Math.Min(state.CurrentNum, target.count), target.count, state.IsClaim == 1);
        obj_reward.Active = false;
        btn_claim.Active = row.CanClaim(state);
        coins.Active = state.IsClaim != 1;
        reward_icon.SetTexture(coin.icon);
        tx_reward_num.Text = $"x{row.currency_num[index]}";
        EventListener.Get(Node).onClick = null;
        EventListener.Get(reward_icon.Node).onClick = tell.Invoke;
        EventListener.Get(btn_claim).onClick = _ =>
        {
            var from = reward_icon.Node.Position;
            retro.RequestCliamRetroTask(target.task_id, false, () =>
                UIItemAnimationManager.Instance.PlayItemFlyRewards(coin.Id, row.currency_num[index], from, FlyTargets.Rewarded(coin, false).Position));
        };
    }

    private void Show(List<string> icon, string words, int have, int wanted, bool is_over)
    {
        item_icon.SetTexture(icon);
        describle_txt.Text = words;
        fulfill_slider.Value = (float)have / wanted;
        fulfill_txt.Text = $"{have}/{wanted}";
        ok.Active = is_over;
    }
}
