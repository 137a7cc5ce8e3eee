namespace QuayMeadow.Game;

/// <summary>A window in which the player chooses how they look to others.</summary>
public abstract class LooksView : LayoutBase
{
    public Node btn_help;
    public GridView list;
    public StuffTipsItem tips;

    private List<Look> looks = [];

    protected abstract string HelpKey { get; }

    protected abstract IEnumerable<Look> All { get; }

    protected abstract void Choose(Look look);

    public override void OnShow()
    {
        Listen(EventConfig.PLAYER_INFO_UPDATE, Refresh);
        Listen(EventConfig.BAG_INFO_UPDATE, Refresh);
        EventListener.Get(btn_help).onClick = _ => HelpView.Show(UtilsFunc.I18n(HelpKey));
        list.item_temp.Active = tips.Node.Active = false;
        list.getItemCountHandler = () => looks.Count;
        list.updateItemHandler = (cell, row, col) => cell.Get<LookItem>()!.SetData(looks[list.RowColToIndex(row, col)], tips, Choose);
        Refresh();
        list.ResetPosition();
    }

    /// <summary>What has been seen here is no news in the menu any more.</summary>
    public override void OnHide() => EventManager.Instance.PostEvent(EventConfig.PLAYER_INFO_UPDATE);

    protected void Refresh()
    {
        looks = [.. All];
        list.ReloadData();
    }
}
