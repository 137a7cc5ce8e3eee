/*
 * Presents one neighbour's errand and hands out its reward. SetData fills the window and offers
 * the claim button once the errand counts as finished. A claim locks the window until the server
 * answers: success plays the rewards, closes the window and has the neighbour say thanks, while
 * failure unlocks it and gives the button back. The main menu stays hidden for as long as the
 * window is shown.
 */
using System.Collections;
using Player;
using static QuayMeadow.Game.NpcTaskDataManager;

namespace QuayMeadow.Game;

/// <summary>What a neighbour asks for, and what they give for it.</summary>
public sealed class NpcTaskView : LayoutBase
{
    public TaskSubItem task_sub_item;
    public Node btn_claim, btn_close, obj_mask;
    public RewardItemEx[] rewardItemEx;

    private MainTask? maintask;
    // from the claim until its rewards have arrived
    private bool is_playing_reward;

    public override void OnShow()
    {
        StopRoutines();
        RewardFlight.Hide(rewardItemEx);
        SetPlaying(false);
        // SetData has to run after this, since it decides whether the button comes back.
        btn_claim.Active = false;
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        EventListener.Get(btn_claim).onClick = _ => Claim();
        EventListener.Get(obj_mask).onClick = EventListener.Get(btn_close).onClick = _ =>
        {
            if (!is_playing_reward) Hide();
        };
    }

    public override void OnHide() => MainMenuView.Show(true);

    /// <param name="maintask">of the neighbours' list</param>
    /// <param name="story_id">the story in which they asked</param>
    public void SetData(MainTask maintask, int story_id)
    {
        this.maintask = maintask;
        task_sub_item.SetData(maintask, 0);
        btn_claim.Active = NpcTaskDataManager.Instance.GetNpcTaskState(maintask.ConfigId, story_id) == NpcTaskState.Finished;
    }

    private void Claim()
    {
        btn_claim.Active = false;
        SetPlaying(true);
        // The request names the task by its Id, while the coroutine gets ConfigId, the key of the
        // config row; the two are not interchangeable.
        NetworkManager.Instance.Request("task_get", new() { { "task_id", maintask!.Id } }, () => StartRoutine(RewardEffectCoroutine(maintask.ConfigId)), () =>
        {
            btn_claim.Active = true;
            SetPlaying(false);
        });
    }

    private IEnumerator RewardEffectCoroutine(int task_id)
    {
        var row = TaskMainConfig.GetRow(task_id)!;
        // The flight is skipped when ShowApart returns true; the window is unlocked and closed
        // either way.
        if (!TaskRewards.ShowApart(row)) yield return RewardFlight.OfTask.Play(rewardItemEx, TaskRewards.Of(row));
        SetPlaying(false);
        Hide();
        (MapManager.Instance.GetActorObjectData(row.npc_id)?.mBaseGameObject as ActorGameObject)?.Say($"task.thanks.{task_id}");
    }

    private void SetPlaying(bool playing)
    {
        is_playing_reward = playing;
        task_sub_item.Mask_item.Active = !playing;
    }
}
