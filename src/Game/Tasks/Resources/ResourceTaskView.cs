/*
 * Lists the clearing targets of a map and pays out those that are reached, or shows the targets of
 * a reopened event map whenever RetroRow is not null. Show leads through SetData to Refresh, which
 * also runs after each task update. If rewards wait, Refresh starts SetAction, whose coroutine
 * flies them, claims them and closes the window. Closing earlier stops the flight but still sends
 * the claim.
 */
using System.Collections;
using Player;

namespace QuayMeadow.Game;

/// <summary>
/// What is to be cleared on the map. Rewards of what has been done fly from here. On an event's map that is open again it has the
/// targets there: see <c>ResourceTaskView.Retro.cs</c>.
/// </summary>
public sealed partial class ResourceTaskView : LayoutBase
{
    private const float LookSeconds = 1;

    /// <summary>
    /// Set when a flight begins and cleared by the first Claim, so the end of the flight and the
    /// closing of the window send one request between them.
    /// </summary>
    private bool is_claiming;

    public Label txt_title, text_describle;
    public GridView grid;
    public Node btn_big_award;
    public GiftTipItemsViewItem gift_tips;
    /// <summary>The layer of what flies.</summary>
    public Node Canvas_effect;
    public RewardItemEx[] item_reward;

    private static ResourceTaskDataManager Tasks => ResourceTaskDataManager.Instance;

    public static void Show(int map_id) => GUIManager.Instance.ShowLayout<ResourceTaskView>(view => view.SetData(map_id));

    public override void OnShow()
    {
        Listen(EventConfig.RESOURCE_TASK_UPDATE, Refresh);
        Canvas_effect.Active = gift_tips.Node.Active = false;
        // The reward is passed as a function and read at the moment of the press, so it follows
        // the current map and mode.
        ShowGiftsWhileHeld(btn_big_award, static () => RetroRow?.last_reward ?? Tasks.RewardId);
        InitRetro();
        InitGridView();
    }

    /// <summary>Nobody loses a reward by closing the window early.</summary>
    public override void OnHide()
    {
        StopRoutines();
        RewardFlight.Hide(item_reward);
        Claim();
    }

    public void SetData(int map_id)
    {
        if (RetroRow != null)
        {
            Refresh();
            return;
        }
        if (ResourceTaskConfig.GetRow(map_id) is not { } row)
        {
            Hide();
            return;
        }
        txt_title.Text = UtilsFunc.I18n(row.name);
        text_describle.Text = UtilsFunc.I18n(row.describle);
        // DetectionAccomplish opens this window by itself only once this flag is set.
        MapManager.Instance.IsLoginFinish = true;
        Refresh();
    }

    public void InitGridView()
    {
        grid.item_temp.Active = false;
        grid.getItemCountHandler = static () => RetroRow?.achieve_target.Count ?? Tasks.ResourceTaskList.Count;
        grid.updateItemHandler = (cell, row, col) =>
        {
            var (item, index) = (cell.Get<ResourceTaskItem>()!, grid.RowColToIndex(row, col));
            if (RetroRow != null) item.SetData(index, ShowCoinTip);
            else Fill(item, Tasks.ResourceTaskList[index]);
        };
    }

    public void Refresh()
    {
        if (RetroRow != null)
        {
            ShowRetro();
            return;
        }
        btn_claim.Active = finally_reward_claimed.Active = false;
        if (Tasks.LastDraw) Hide();
        grid.ReloadData();
        if (Tasks.IsHaveFinish) SetAction();
    }

    /// <summary>Lets the rewards fly that wait for it.</summary>
    public void SetAction()
    {
        StopRoutines();
        // Cleared at once, or the next Refresh would start the same flight again. An update that
        // still finds unclaimed targets sets it anew, and the flight then starts over.
        Tasks.IsHaveFinish = false;
        is_claiming = true;
        RewardFlight.Hide(item_reward);
        Canvas_effect.Active = true;
        StartRoutine(ShowAction());
    }

    public IEnumerator ShowAction()
    {
        yield return Wait.Seconds(LookSeconds);
        List<StructIDNum> rewards = [];
        foreach (var task in Tasks.GetAwardList())
        {
            // what is out of view is given all the same
            if (grid.GetItemByIndex(Tasks.ResourceTaskList.IndexOf(task)) is not { } cell || OrderRewardConfig.GetRow(task.reward_id) is not { } gifts) continue;
            // Zip pairs ids with amounts and stops at the shorter list.
            foreach (var (id, count) in gifts.item_reward_ids.Zip(gifts.item_reward_nums))
            {
                // One slot carries one gift, and gifts beyond the slots are not flown. With 3
                // slots and two targets of 2 gifts each, the fourth gift is left out here but is
                // still claimed, because the claim goes by target.
                if (rewards.Count == item_reward.Length) break;
                item_reward[rewards.Count].Node.Position = cell.Get<ResourceTaskItem>()!.obj_reward.Position;
                rewards.Add(new() { ItemId = id, ItemNum = count });
            }
        }
        yield return RewardFlight.OfResources.Play(item_reward, rewards);
        Canvas_effect.Active = false;
        // Claiming comes first; Hide leads to OnHide, whose own Claim then finds is_claiming false
        // and does nothing.
        Claim();
        Hide();
    }

    private void Claim()
    {
        if (!is_claiming) return;
        is_claiming = false;
        Tasks.ReceiveAwardItem();
    }

    private void Fill(ResourceTaskItem cell, ResourceTaskDataManager.ResourceTask task)
    {
        cell.SetData(task.type, task.all_num, task.current_num, task.tmp_id, task.is_draw);
        // Set on each fill, so that the press shows the gifts of the task now in this cell.
        ShowGiftsWhileHeld(cell.obj_reward, () => task.reward_id);
    }

    private void ShowGiftsWhileHeld(Node gift, Func<int> reward) => EventListener.Get(gift).onLongPress = (_, held) =>
    {
        if (held) gift_tips.SetData(reward());
        gift_tips.Node.Position = gift.Position;
        gift_tips.Node.Active = held;
    };
}
