using Player;

namespace QuayMeadow.Game;

/// <summary>Looks for a cooperative by its name or number; without one there are some that suit the player.</summary>
public sealed class CoopSearchItem : Component
{
    private const float Seconds = 1;

    public InputField search_input;
    public ListView club_list;
    public PressFeel btn_search;
    public Node go_loading;
    /// <summary>Seen when there is none like that.</summary>
    public Node desc;

    private CooperativeView main_view;
    private List<Cooperative> found = [];

    /// <param name="view">shows what was found</param>
    public void SetData(CooperativeView view)
    {
        main_view = view;
        search_input.Text = "";
        Search();
    }

    /// <summary>The server has answered.</summary>
    public void Refresh()
    {
        found = CoopDataManager.Instance.GetSearchList() ?? [];
        club_list.Node.Active = found.Count > 0;
        desc.Active = found.Count == 0;
        club_list.ReloadData();
        club_list.ResetPosition();
    }

    protected override void OnCreate()
    {
        EventListener.Get(btn_search.Node).onClick = _ => Search();
        club_list.item_temp.Active = false;
        club_list.getItemCountHandler = () => found.Count;
        club_list.updateItemHandler = (cell, index) => cell.Get<CooperativeItem>()!.SetData(found[index], main_view);
    }

    protected override void OnDisable() => CancelCalls();

    private void Search()
    {
        CancelCalls();
        SetSearching(true);
        club_list.Node.Active = desc.Active = false;
        After(Seconds, () =>
        {
            SetSearching(false);
            CoopDataManager.Instance.SearchClub(search_input.Text);
        });
    }

    private void SetSearching(bool searching) => (btn_search.Usable, go_loading.Active) = (!searching, searching);
}
