using Player;

namespace QuayMeadow.Game;

/// <summary>A map in <see cref="ChapterView"/>: whether it is open, and for how long. Where a tap leads stands in <c>MapUIItem.Tap.cs</c>.</summary>
public sealed partial class MapUIItem : Component
{
    private const float TurnSeconds = 3.2f, UnlockSeconds = 1.5f, LockFallsTo = -90;
    private static readonly System.Numerics.Vector3 LockPlace = new(60, -46, 0);

    public Image spr_bg, spr_unlock;
    public RawImage map_icon;
    public Label lbl_name, lbl_left_time;
    /// <summary>The name where the time that is left stands in its place.</summary>
    public Label lbl_timed_name;
    public Node spr_locked, spr_done, obj_new;

    private int _map_id, shown_left;

    private static MapChapterDataManager Maps => MapChapterDataManager.Instance;
    private static int Now => TimeManager.Instance.GetServerTime();

    private MapConfig Row => MapConfig.GetRow(_map_id)!;
    private MapType Kind => (MapType)Row.type;
    private MapInfo? Info => Maps.GetMapInfo(_map_id);
    private bool IsHere => _map_id == MapManager.Instance.CurMapId;
    /// <summary>The player could enter it now, for the first time.</summary>
    private bool IsNew => IsUnlocked() && Maps.CheckMapUnlockAnimate(_map_id);
    private bool IsLevelReached => PlayerDataManager.Instance.Player!.Level >= Row.unlock;

    public void SetData(int map_id)
    {
        // its leaf is filled again at every movement, and a lock falls once
        if (map_id != _map_id) Show(map_id);
        Refresh();
    }

    public bool IsUnlocked() => Kind switch
    {
        MapType.LIMITED => IsLevelReached,
        MapType.ACTIVITY or MapType.MAZE => IsLevelReached && Info?.BeginTime < Now,
        _ => Maps.GetMapStatusByID(_map_id) == MapStatus.UnLocked,
    };

    protected override void OnUpdate()
    {
        if (_map_id != 0) Refresh();
    }

    /// <summary>Whoever opens the chart again sees what is new.</summary>
    protected override void OnDisable() => _map_id = 0;

    private void Show(int map_id)
    {
        _map_id = map_id;
        shown_left = -1;
        map_icon.SetTexture(Row.icon);
        lbl_name.Text = lbl_timed_name.Text = UtilsFunc.I18n(Row.name);
        if (Kind == MapType.NORMAL) Node.LocalPosition = new(Row.pos[0], Row.pos[1], 0);
        EventListener.Get(Node).onClick = _ => OnTap();
        Turn();
        PlayUnlock();
    }

    private void Refresh()
    {
        bool is_open = IsUnlocked();
        spr_done.Active = !is_open && Maps.GetMapStatusByID(_map_id) == MapStatus.Done;
        spr_locked.Active = !is_open && !spr_done.Active;
        obj_new.Active = IsNew && !IsHere;
        lbl_timed_name.Node.Active = Kind is MapType.ACTIVITY or MapType.MAZE || Kind == MapType.LIMITED && Info is { IsEnter: true };
        int ends = Info?.Timestamp ?? 0, begins = Info?.BeginTime ?? 0;
        switch (Kind)
        {
            case MapType.ACTIVITY or MapType.MAZE:
                Node.Active = Now < ends;
                (lbl_name.Node.Active, lbl_left_time.Node.Active) = (begins <= Now, begins > Now);
                if (begins > Now) Count(lbl_left_time, begins, "activity.map.start.time");
                else Count(lbl_name, ends);
                break;
            case MapType.LIMITED when Info is { IsEnter: true }:
                lbl_left_time.Node.Active = false;
                if (Now < ends) Count(lbl_name, ends);
                else lbl_name.Text = UtilsFunc.I18n("ui.timeout");
                break;
            default:
                lbl_left_time.Node.Active = Kind == MapType.NORMAL && is_open && ends != 0;
                if (lbl_left_time.Node.Active) Count(lbl_left_time, ends);
                break;
        }
    }

    /// <param name="label">shows the time that is left</param>
    /// <param name="until">the server's time at its end</param>
    /// <param name="key">a text around it</param>
    private void Count(Label label, int until, string key = "")
    {
        int left = until - Now;
        if (left == shown_left) return;
        shown_left = left;
        string time = UtilsFunc.formatH2M2S2Timer(left);
        label.Text = key == "" ? time : UtilsFunc.I18n(key, time);
    }

    /// <summary>Rays turn behind the map where the player is.</summary>
    private void Turn()
    {
        Tween.Kill(spr_bg.Node);
        spr_bg.Node.Active = IsHere;
        if (IsHere) Tween.Turn(spr_bg.Node, -360, TurnSeconds).Ease(Ease.Linear).Relative().Loops(-1);
    }

    /// <summary>The lock falls off.</summary>
    private void PlayUnlock()
    {
        Tween.Kill(spr_unlock);
        Tween.Kill(spr_unlock.Node);
        spr_unlock.Node.Active = IsNew;
        if (!spr_unlock.Node.Active) return;
        spr_unlock.Colour = Colour.White;
        spr_unlock.Node.LocalPosition = LockPlace;
        Tween.Fade(spr_unlock, 0, UnlockSeconds).Ease(Ease.InCubic);
        Tween.LocalMoveY(spr_unlock.Node, LockFallsTo, UnlockSeconds).Ease(Ease.OutQuad);
    }
}
