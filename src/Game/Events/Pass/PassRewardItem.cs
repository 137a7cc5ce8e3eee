using Player;

namespace QuayMeadow.Game;

/// <summary>A level of the track: what everybody gets, and what the bought pass adds.</summary>
public sealed class PassRewardItem : Component
{
    private (BattlePassRewardConfig? row, int level, bool is_reached, bool is_normal, bool has_free, bool has_paid) shown;
    private bool is_click_up;

    public Label tx_lv;
    public RewardItemEx[] general_raw, gold_raw;
    /// <summary>What has been taken, and what is still closed.</summary>
    public Node up_finish, down_finish, up_mask, down_mask;
    /// <summary>Only for who has not bought the pass.</summary>
    public Node right_lock;
    /// <summary>The player can take it.</summary>
    public Node effect__up_receive, effect__down_receive;
    /// <summary>The season is proud of it.</summary>
    public Node effect_up_special, effect_down_special;
    public Node reached, btn_toget;

    private static PassDataManager Data => PassDataManager.Instance;

    protected override void OnCreate() => EventListener.Get(btn_toget).onClick = _ =>
    {
        if (is_click_up) return;
        is_click_up = true;
        PlayClaimAni();
        PassDataManager.RequestReceiveAward(Data.Season!.IdOf(shown.level), () => is_click_up = false);
    };

    /// <param name="level">which</param>
    /// <param name="tells">what a reward is</param>
    public void SetData(int level, PassAwardShowItem tells)
    {
        if (Data.Season?.RewardOf(level) is not { } row) return;
        int id = Data.Season.IdOf(level);
        var now = (row, level, is_reached: Data.GetPassInfo()!.PassLevel >= level, is_normal: Data.IsNormalPass(), has_free: Data.IsReceiveByLv(id, false), has_paid: Data.IsReceiveByLv(id, true));
        // PERF: a list fills its cells at every movement
        if (now == shown) return;
        shown = now;
        tx_lv.Text = $"{level}";
        reached.Active = now.is_reached;
        btn_toget.Active = Data.IsCanGetReward(level);
        SetSide(row.Free, general_raw, tells, now.has_free, now.is_reached, up_finish, up_mask, effect__up_receive);
        SetSide(row.Paid, gold_raw, tells, now.has_paid, now.is_reached && !now.is_normal, down_finish, down_mask, effect__down_receive);
        right_lock.Active = now.is_normal;
        effect_up_special.Active = row.ShowsFree;
        effect_down_special.Active = row.ShowsPaid;
    }

    /// <summary>Buildings have a window of their own.</summary>
    public void PlayClaimAni()
    {
        foreach (var cell in (RewardItemEx[])[.. up_finish.Active ? [] : general_raw, .. down_finish.Active || down_mask.Active ? [] : gold_raw])
            if (cell.Node.Active && new BagItemData(cell.item_id) is { type: BagItemType.item } item) UIItemAnimationManager.Instance.PlayClaimItemAnim(item, UIItemAnimationManager.PlaceOf(cell.tex_icon.Node), is_pass_reward: true);
    }

    private static void SetSide(IEnumerable<StructIDNum> rewards, RewardItemEx[] cells, PassAwardShowItem tells, bool is_taken, bool is_open, Node finish, Node mask, Node glow)
    {
        RewardItemEx.Fill(cells, [.. rewards]);
        // several share the room of one
        cells[0].Node.Parent!.Scale = new(1f / Math.Max(1, cells.Count(static it => it.Node.Active)));
        foreach (var cell in cells) EventListener.Get(cell.Node).onClick = _ => tells.ShowItem(cell.item_id);
        finish.Active = is_taken;
        mask.Active = !is_open;
        glow.Active = is_open && !is_taken;
    }
}
