using System.Collections;

namespace QuayMeadow.Game;

/// <summary>The chart: home and the maps of the day at its edge, and a leaf for each chapter with its maps.</summary>
public sealed class ChapterView : LayoutBase
{
    private const float ClosingSeconds = 0.2f, ThinkSeconds = 1.5f;
    /// <summary>How many entries the shore has room for at their full size.</summary>
    private const int FullSize = 3;

    public Node mask, btn_close;
    /// <summary>Holds the entries beside the chapters.</summary>
    public Node shore;
    public Label lbl_title;
    public MapUIItem btn_home, btn_limited, btn_activity, btn_activity2;
    public GridView gv_chapter;

    private List<int> chapter_ids = [];
    /// <summary>The chapter in the middle.</summary>
    private int cur_chapter_id;

    private static MapChapterDataManager Maps => MapChapterDataManager.Instance;

    public override void OnShow()
    {
        EventListener.Get(mask).onClick = EventListener.Get(btn_close).onClick = Stay;
        gv_chapter.item_temp.Active = false;
        gv_chapter.getItemCountHandler = () => chapter_ids.Count;
        gv_chapter.updateItemHandler = (cell, row, col) => cell.Get<MapChapterUIItem>()!.SetData(chapter_ids[gv_chapter.RowColToIndex(row, col)]);
        gv_chapter.onEndDragCenter = cell => ShowTitle(cell?.Get<MapChapterUIItem>()?.chapter_id ?? cur_chapter_id);
        Listen(EventConfig.MAP_INFO_UPDATE, Refresh);
        cur_chapter_id = Maps.GetCurChapterID();
        Refresh();
    }

    public void Refresh()
    {
        btn_home.SetData(MapIds.Home);
        int entries = 1;
        foreach (var (entry, map_id) in ((MapUIItem, int)[])[(btn_limited, Maps.GetCurLimitedMapId()),
            (btn_activity, Maps.GetCurFirstActivityMapId()), (btn_activity2, Maps.GetCurSecondActivityMapId())])
        {
            entry.Node.Active = map_id != 0;
            if (map_id == 0) continue;
            entry.SetData(map_id);
            entries++;
        }
        shore.Scale = new(Math.Min(1, (float)FullSize / entries));
        chapter_ids = Maps.GetChapterNormalIDs();
        gv_chapter.ReloadData();
        gv_chapter.MoveToItemPos(PlaceOf(cur_chapter_id), false);
    }

    /// <summary>Points at a map.</summary>
    /// <param name="chapter_id">where it lies; -1 = the player's chapter</param>
    /// <param name="map_id">the map</param>
    public void GotoMap(int chapter_id, int map_id)
    {
        cur_chapter_id = chapter_id == -1 ? Maps.GetCurChapterID() : chapter_id;
        Refresh();
        StartRoutine(PointAt(EntryOf(map_id)));
    }

    /// <summary>Closes the chart and sets out, once. Whoever is there already sees where they stand.</summary>
    public void Sail(int map_id)
    {
        if (IsClosing) return;
        Hide();
        if (map_id == MapManager.Instance.CurMapId && MapManager.Instance.CurPlayerGameobject is { } leader)
            CameraController.Instance?.TweenCameraWorldPos(leader.Node.Position, null);
        TimerManager.Instance.DelayCallFunc(_ => Maps.RequestSwitchMap(map_id, isShowLoadingView: true), ClosingSeconds);
    }

    public override void OnHide() => StopRoutines();

    private void Stay(Node go)
    {
        Journey.Instance.GiveUp();
        Hide();
    }

    private void ShowTitle(int chapter_id)
    {
        cur_chapter_id = chapter_id;
        lbl_title.Text = UtilsFunc.I18n(ChapterConfig.GetRow(chapter_id)!.name);
    }

    private int PlaceOf(int chapter_id) => Math.Max(0, chapter_ids.IndexOf(chapter_id));

    private MapUIItem EntryOf(int map_id) => (MapType)MapConfig.GetRow(map_id)!.type switch
    {
        MapType.NORMAL when gv_chapter.GetItemByIndex(PlaceOf(cur_chapter_id))?.Get<MapChapterUIItem>() is { } chapter => chapter.EntryOf(map_id),
        MapType.LIMITED => btn_limited,
        MapType.ACTIVITY when map_id == Maps.GetCurSecondActivityMapId() => btn_activity2,
        MapType.ACTIVITY or MapType.MAZE => btn_activity,
        _ => btn_home,
    };

    /// <summary>
    /// While the view grows, its maps are not where they will be. Whoever has looked away, or tapped once more, is shown it again; who turns the leaf
    /// looks for something else.
    /// </summary>
    private IEnumerator PointAt(MapUIItem entry)
    {
        while (is_open_animate) yield return null;
        int chapter = cur_chapter_id;
        while (chapter == cur_chapter_id && entry.Node.ActiveInTree)
        {
            // above its top it would point at the map that lies there
            GuideArrow.Show(new(entry.Node.ToWorld(new(0, entry.Node.Rect!.Height / 5)), 0), autoHide: true, localPos: false);
            yield return Wait.Until(static () => GuideArrow.Instance is not { Node.Active: true });
            yield return Wait.Seconds(ThinkSeconds);
            // it would point at what lies over the chart by now
            yield return Wait.Until(() => GUIManager.Instance.GetCurMaxDepth() == GUIManager.Instance.GetMaxChildrenPanelDepth(Node));
        }
    }
}
