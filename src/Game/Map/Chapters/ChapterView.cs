namespace QuayMeadow.Game;

/// <summary>The maps that the player can sail to, and those that open later.</summary>
public sealed class ChapterView : LayoutBase
{
    public Node mask, btn_close;
    public ListView lv_maps;

    private List<int> maps = [];

    public override void OnShow()
    {
        EventListener.Get(mask).onClick = EventListener.Get(btn_close).onClick = Hide;
        lv_maps.getItemCountHandler = () => maps.Count;
        lv_maps.updateItemHandler = (cell, index) => cell.Get<ChapterItem>()!.SetData(maps[index], Sail);
        Listen(EventConfig.MAP_INFO_UPDATE, Refresh);
        Refresh();
        lv_maps.ResetPosition();
    }

    public void Refresh()
    {
        maps = [MapManager.HomeMap, .. MapChapterDataManager.Instance.GetChapterNormalIDs().SelectMany(static id => ChapterConfig.GetRow(id)!.map_ids)];
        lv_maps.ReloadData();
    }

    private void Sail(int map_id)
    {
        if (IsClosing) return;
        Hide();
        MapChapterDataManager.Instance.RequestSwitchMap(map_id, isShowLoadingView: true);
    }
}
