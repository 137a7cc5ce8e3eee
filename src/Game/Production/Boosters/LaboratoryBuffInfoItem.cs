/*
 * Shows one running buff with its countdown, or a free place. LaboratoryView fills the places from
 * the list of running buffs, and LaboratoryDragDropItem reads BuffID to see whether a drop may
 * start something. Once the shown buff's end is reached, OnUpdate has the data manager post
 * BUFF_INFO_UPDATE, on which the view fills the places anew.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>A place for a buff that is at work. What is dropped on a free one starts.</summary>
public sealed class LaboratoryBuffInfoItem : Component
{
    public Node obj_activie_info, obj_empty, obj_delete;
    public RawImage icon;
    public Label txt_desc, txt_left_time;

    private Buff? buff_info;
    /// <summary>
    /// Seconds last written to the label, so that the text is formatted once a second and not in
    /// every frame.
    /// </summary>
    private int shown_left;

    /// <summary>Its own number; 0 for a free place.</summary>
    public int BuffID => buff_info?.Id ?? 0;

    public void SetBuffInfo(int buff_id)
    {
        // Takes the running buff's own number, not its row; one that no longer runs gives null and
        // fails below.
        buff_info = LaboratoryDataManager.Instance.GetBuffInfoByBuffID(buff_id)!;
        (obj_activie_info.Active, obj_empty.Active, shown_left) = (true, false, 0);
        EventListener.Get(obj_delete).onClick = _ => RequestDeleteBuff();
        // only who wants another has to clear a place
        obj_delete.Active = LaboratoryDataManager.Instance.IsBuffFull();
        var row = LaboratoryConfig.GetRow(buff_info.BuffId)!;
        icon.SetTexture(row.icon);
        txt_desc.Text = LaboratoryTipsItem.TextOf(row);
        ShowTime(buff_info);
    }

    public void SetEmptyInfo()
    {
        buff_info = null;
        (obj_activie_info.Active, obj_empty.Active) = (false, true);
    }

    public void RequestDeleteBuff()
    {
        // Copied before the question opens, because a refresh may give this place another buff
        // while the player decides.
        int id = BuffID;
        ConfirmView.Ask(UtilsFunc.I18n("ui.attention"), UtilsFunc.I18n("Laboratory.delete"), () => LaboratoryDataManager.Instance.RequestDelete(id), destroys: true);
    }

    protected override void OnUpdate()
    {
        if (buff_info == null) return;
        if (buff_info.EndTime <= TimeManager.Instance.GetServerTime()) LaboratoryDataManager.Instance.RequestRefreshBuffInfo();
        else ShowTime(buff_info);
    }

    private void ShowTime(Buff buff)
    {
        int left = buff.EndTime - TimeManager.Instance.GetServerTime();
        if (left == shown_left) return;
        shown_left = left;
        txt_left_time.Text = UtilsFunc.formatH2M2S2Timer(left);
    }
}
