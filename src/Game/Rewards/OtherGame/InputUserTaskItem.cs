/*
 * Fills one task card and decides what a tap on it does. SetData joins the config row with the
 * player's progress from InputUserDataManager, sets the look, and hooks up the taps and the flip
 * callback. ShowButton runs at the end of SetData and as the flip callback, while Go looks the
 * progress up again at the moment of the tap.
 */
namespace QuayMeadow.Game;

/// <summary>A task in the other game, on a card: its back tells what is to be done.</summary>
public sealed class InputUserTaskItem : Component
{
    private const float Faint = 0.45f;

    public FlipEffect flip_effect;
    public Image background;
    public RawImage image_task;
    public CanvasGroup task_group;
    public Label txt_name, txt_desc, txt_goto;
    public Node btn_goto, task_mask, obj_received, txt_reward_title;
    public RewardItemEx[] reward_items;

    private InputUserTaskConfig? inputUserTaskConfig;

    private static InputUserDataManager Data => InputUserDataManager.Instance;

    /// <param name="id">of its row</param>
    public void SetData(int id)
    {
        // a card that only changes keeps its side
        if (inputUserTaskConfig?.id != id) flip_effect.ResetStatus(false);
        var row = inputUserTaskConfig = InputUserTaskConfig.GetRow(id)!;
        var task = Data.GetTask(id);
        // Without registration, or once the reward is taken, the card is faint and shows neither
        // flip button.
        bool is_active = Data.IsRegister() && !task.ReceivedStatus;
        task_mask.Active = !Data.IsRegister();
        obj_received.Active = task.ReceivedStatus;
        flip_effect.btn_show_reverse.Active = flip_effect.btn_show_obverse.Active = is_active;
        task_group.Alpha = is_active ? 1 : Faint;
        background.SetSprite("ui", is_active ? "paper" : "paper_inner");
        image_task.SetTexture(row.icon);
        txt_name.Text = UtilsFunc.I18n(row.title);
        txt_desc.Text = UtilsFunc.I18n(row.desc, row.descParam);
        txt_goto.Text = UtilsFunc.I18n(task.FinishStatus ? "btn.claim" : "button.goto");
        RewardItemEx.Fill(reward_items, [.. row.Rewards], tell: true);
        flip_effect.FlipEventCallBack = ShowButton;
        // Must follow the setting of btn_show_reverse.Active above, which ShowButton reads to
        // decide whether the card is active.
        ShowButton(flip_effect.GetReverseStatus());
        EventListener.Get(btn_goto).onClick = _ => Go();
        EventListener.Get(task_mask).onClick = static _ => InputUserDataManager.OpenOtherGame();
    }

    private void ShowButton(bool is_reverse)
    {
        btn_goto.Active = !is_reverse && flip_effect.btn_show_reverse.Active;
        txt_reward_title.Active = !btn_goto.Active;
    }

    private void Go()
    {
        // Progress is looked up by the row's id, but the request carries taskId, the number used
        // by the other game.
        if (Data.GetTask(inputUserTaskConfig!.id).FinishStatus) Data.RequestInputUserTask(inputUserTaskConfig.taskId);
        else InputUserDataManager.OpenOtherGame();
    }
}
