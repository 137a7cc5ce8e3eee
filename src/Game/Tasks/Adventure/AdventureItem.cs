namespace QuayMeadow.Game;

/// <summary>A goal of the adventure: a stamp in the logbook, with a postmark once it is reached.</summary>
public sealed class AdventureItem : Component
{
    public RawImage icon;
    public Label tx_name, tx_num;
    public Node scroll;

    /// <summary>The goal that is shown.</summary>
    [Unbound] public int ID;

    /// <param name="index">its place in the list</param>
    /// <param name="ad_view">the window, which tells more about it</param>
    public void SetData(int index, AdventureView ad_view)
    {
        var row = AdventureDataManager.Instance.adventure_list[index];
        ID = row.id;
        icon.SetTexture(row.icon);
        tx_name.Text = UtilsFunc.I18n(row.name);
        tx_num.Text = $"{row.score}";
        scroll.Active = AdventureDataManager.Instance.IsFinishTask(row.id);
        // the lower ones have their room above
        EventListener.Get(Node).onClick = _ => ad_view.tips.SetData(row, icon.Node.Position, index % AdventureGroupItem.Goals == 1);
    }
}
