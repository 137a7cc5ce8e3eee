/*
 * Lists the player's letters and shows how far their likes have come towards the next reward. Show
 * requests fresh totals and opens the view, which draws what is held and draws again on
 * MESSAGE_BOARD_TOTAL_INFO. RefreshProgress sets the reward, the ring and the count; the rows are
 * MessageSelfItem cells that call back into SizeOf, IsExpanded, Toggle and ShowTips. Which rows
 * are open is kept in rows, and the liker whose tips are shown in current_user_id, which Visit
 * uses.
 */
using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>What the player has on the message boards, who likes it, and what that earns.</summary>
public sealed class MessageStatisticsView : LayoutBase
{
    /// <summary>Heights of a letter: folded, and with those who like it.</summary>
    public const int min_size = 180, max_size = 400;

    private const float RingSeconds = 0.4f;

    private FoldingRows rows = null!;
    /// <summary>
    /// For current_user_id, 0 means that no face has been tapped since the view was shown. The
    /// other holds the sum of likes that the last RefreshProgress reached.
    /// </summary>
    private int current_user_id, counted_likes;
    private BagItemData? RewardData;
    private MessageBoardRewardConfig? reward_config;
    private Routine? count_up;

    public Node btn_help, btn_claim, no_message;
    public TipsItemAnimation visit_tips, reward_tips;
    public RewardItem reward_item;
    /// <summary>Takes the player to whoever the tips are of.</summary>
    public Node tips_btn;
    public RawImage reward_icon;
    public Image cir_progress;
    /// <summary>Shines while there is a reward to claim.</summary>
    public Node reward_eff;
    public Label tx_all_praise, tx_progress, tx_claim_desc;
    public ListView message_list;
    /// <summary>Every reward has been claimed.</summary>
    public Node go_ok;
    /// <summary>From a face to the tips about it.</summary>
    public Vector2 tips_offset_pos;

    private static MessageBoardDataManager Data => MessageBoardDataManager.Instance;

    public static void Show()
    {
        MessageBoardDataManager.RequestMessageTotalInfo();
        GUIManager.Instance.ShowLayout(LayoutType.MessageStatisticsView);
    }

    public override void OnShow()
    {
        current_user_id = 0;
        // Made once and kept if this view is shown again; OnHide folds the rows, so the next
        // showing starts with them closed.
        rows ??= new(message_list, min_size, max_size);
        visit_tips.Node.Active = reward_tips.Node.Active = false;
        EventListener.Get(btn_help).onClick = static _ => HelpView.Show(UtilsFunc.I18n("messageboard.ui.title22"));
        EventListener.Get(btn_claim).onClick = _ => Claim();
        EventListener.Get(tips_btn).onClick = _ => Visit();
        EventListener.Get(reward_icon.Node).onLongPress = (_, pressed) => ShowReward(pressed);
        message_list.item_temp.Active = false;
        message_list.getItemCountHandler = static () => Data.GetBoardMessageList()?.Count ?? 0;
        message_list.GetItemSizeHandler = rows.SizeOf;
        message_list.updateItemHandler = (cell, index) => cell.Get<MessageSelfItem>()!.SetData(index, this);
        Listen(EventConfig.MESSAGE_BOARD_TOTAL_INFO, Refresh);
        // Likers change nothing but the rows, so the progress is not worked out again.
        Listen(EventConfig.MESSAGE_PRAISE_USER_INFO, () => message_list.ReloadData());
        Refresh();
    }

    public override void OnHide()
    {
        StopRoutines();
        rows.FoldAll();
    }

    public int SizeOf(int index) => rows.SizeOf(index);

    public bool IsExpanded(int index) => rows.IsOpen(index);

    public void Toggle(int index) => rows.Toggle(index);

    /// <summary>Offers a visit to somebody who likes a letter.</summary>
    /// <param name="_user_id">who</param>
    /// <param name="_pos">where their face is</param>
    public void ShowTips(int _user_id, Vector3 _pos)
    {
        current_user_id = _user_id;
        visit_tips.Node.Active = true;
        visit_tips.Node.Position = _pos;
        // The position is set to the face just before, so the offset is added to a fresh place and
        // does not pile up from tap to tap.
        visit_tips.Node.Rect!.Anchored += tips_offset_pos;
    }

    private void Refresh()
    {
        RefreshProgress();
        // Calls the handler that OnShow sets, so Refresh must not run before that. No list counts
        // as 0 letters.
        bool has_letters = message_list.getItemCountHandler() > 0;
        message_list.Node.Active = has_letters;
        no_message.Active = !has_letters;
        if (has_letters) message_list.ReloadData();
    }

    private void RefreshProgress()
    {
        // With 10 old likes and 3 new, the first pass stores 13 and counts up from 10. A second
        // pass with the same numbers finds 13 again, starts at 13 and adds 0.
        Data.GetOldPraiseAndAddNum(out int old, out int add);
        // whatever else has changed, they are counted up once
        if (old + add == counted_likes) (old, add) = (counted_likes, 0);
        counted_likes = old + add;
        reward_config = Data.CurrentStageTarget(out bool is_max_lv);
        // Without a config there is no reward either, and then both Claim and ShowReward do
        // nothing.
        RewardData = reward_config == null ? null : new BagItemData(reward_config.reward_id);
        reward_icon.SetTexture(RewardData?.icon);
        reward_icon.Node.Active = !is_max_lv;
        go_ok.Active = is_max_lv;
        btn_claim.Active = reward_eff.Active = Data.IsCanClaimReward();
        tx_claim_desc.Text = UtilsFunc.I18n(is_max_lv ? "messageboard.ui.title30" : "messageboard.ui.title18");
        tx_all_praise.Text = MessageBoardDataManager.PraiseNumFormat(Data.GetMessageTotalPraiseNum());

        // At least 1, since it is divided by below and may be missing or 0.
        int target = Math.Max(1, reward_config?.target_score ?? 0);
        Tween.Kill(cir_progress);
        // A count that still runs would write its old numbers over the label set below.
        count_up?.Stop();
        cir_progress.Amount = (float)old / target;
        tx_progress.Text = $"{old}/{target}";
        if (add < 1) return;
        Tween.Fill(cir_progress, (float)(old + add) / target, RingSeconds);
        count_up = StartRoutine(CountUp(old, add, target));
    }

    /// <summary>
    /// Writes one like each time the routine resumes: 10 old and 3 new give 11, 12 and 13. It lasts
    /// longer the more likes there are, while the ring takes RingSeconds for any number.
    /// </summary>
    private IEnumerator CountUp(int old, int add, int target)
    {
        for (int likes = old + 1; likes <= old + add; likes++)
        {
            tx_progress.Text = $"{likes}/{target}";
            yield return null;
        }
    }

    private void Claim()
    {
        if (RewardData is not { } reward || !Data.IsCanClaimReward()) return;
        // Reward and place are taken at the tap, because a refresh before the callback runs may
        // already have put the next reward in RewardData.
        var from = reward_icon.Node.Position;
        Data.RequestClaimReward(() => UIItemAnimationManager.Instance.PlayClaimRewardsAnim(reward, from));
    }

    private void ShowReward(bool pressed)
    {
        if (!pressed) reward_tips.CloseAniamtion();
        else if (reward_config != null && RewardData != null)
        {
            reward_tips.Node.Active = true;
            reward_item.SetData(reward_config.reward_id, reward_config.reward_num, null);
            reward_item.txtNum.Text = $"{RewardData.Name} x{reward_config.reward_num}";
        }
    }

    private void Visit()
    {
        if (current_user_id == 0) return;
        MapManager.Instance.VisitMap(current_user_id);
        Hide();
    }
}
