namespace QuayMeadow.Game;

/// <summary>What the player has been asked to do on this map.</summary>
public sealed class TaskView : LayoutBase
{
    /// <summary>Says which task must come first.</summary>
    public static void ShowLockedBy(int main_task_id) => ConfirmView.Tell("", UtilsFunc.I18n("ui.task.locked", UtilsFunc.I18n($"task.name.{main_task_id}")));
}
