/*
 * Shows the messages that CoopDataManager holds, or a placeholder when there are none. SetData
 * keeps the view for the cells, asks the manager for messages and draws what is there already;
 * Refresh draws again and marks everything listed as seen.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>What the player hears of cooperatives: invitations, letters to all members, notices.</summary>
public sealed class CoopMessagePartItem : Component
{
    public ListView message_list;
    public Node no_message;

    private CooperativeView main_view;

    /// <summary>
    /// Read from the manager at each use, and empty rather than null while it has no list.
    /// </summary>
    private static List<CooperativeMessage> Messages => CoopDataManager.Instance.GetMessageList()?.CooperativeMessages ?? [];

    /// <param name="view">whose page this is</param>
    public void SetData(CooperativeView view)
    {
        main_view = view;
        CoopDataManager.Instance.GetMessageInfo();
        Refresh();
    }

    public void Refresh()
    {
        message_list.Node.Active = Messages.Count > 0;
        no_message.Active = Messages.Count == 0;
        message_list.ReloadData();
        foreach (var message in Messages) CoopDataManager.SeeMessage(message.Id);
        CoopDataManager.Instance.ClearNewMessage();
    }

    protected override void OnCreate()
    {
        message_list.item_temp.Active = false;
        message_list.getItemCountHandler = static () => Messages.Count;
        // main_view is read when a cell is filled, not here, so this may run before SetData.
        message_list.updateItemHandler = (cell, index) => cell.Get<CoopMessageItem>()!.SetData(Messages[index], main_view);
    }
}
