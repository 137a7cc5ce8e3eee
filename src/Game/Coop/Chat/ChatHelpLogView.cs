/*
 * Lists the help records handed to Show, one cell for each: SetData swaps in the list's records
 * and reloads, and the handlers set in OnShow read the logs field at each call, so they follow the
 * swap.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>Who has given what to the player's last request.</summary>
public sealed class ChatHelpLogView : LayoutBase
{
    public ListView lvLogs;

    private List<ResourceHelpRecord> logs = [];

    public static void Show(ResourceHelpRecordList list) => GUIManager.Instance.ShowLayout<ChatHelpLogView>(view => view.SetData(list));

    public override void OnShow()
    {
        lvLogs.item_temp.Active = false;
        lvLogs.getItemCountHandler = () => logs.Count;
        lvLogs.updateItemHandler = (cell, index) => cell.Get<ChatHelpLogItem>()!.SetData(logs[index]);
    }

    private void SetData(ResourceHelpRecordList list)
    {
        logs = list.ResourceHelpRecords;
        lvLogs.ReloadData();
        lvLogs.ResetPosition();
    }
}
