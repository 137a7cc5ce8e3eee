using System.Collections;
using Player;

namespace QuayMeadow.Game;

/// <summary>Light that the player leads over mirrors. Where it goes follows from how they stand, and only the server turns them.</summary>
public sealed class LaserDataManager : SessionSingleton<LaserDataManager>
{
    // the mirrors of this map that have been turned
    private readonly Dictionary<int, LaserDirect> d_data = [];
    private readonly List<BaseGameObjectData> laser_nodes = [];
    // the same things, as the light sees them
    private readonly List<LaserPiece> pieces = [];
    private readonly List<LaserStep> steps = [], shown = [];
    private bool update_laser_dirty, is_claiming;

    /// <summary>A mirror's turn is on its way to the server.</summary>
    public bool isRequesting { get; private set; }

    /// <summary>The stone that the light is to reach.</summary>
    public BaseGameObjectData? Eye => laser_nodes.Find(static it => TypeOf(it) == LaserObjType.In);

    /// <summary>Light reaches the eye, and the server has not said otherwise: the mirrors stay as they are.</summary>
    public bool IsSolved { get; private set; }

    /// <summary>No mirror has been turned here: the player may not know yet that they can be.</summary>
    public bool IsUntouched => d_data.Count == 0;

    public override void Destroy() => LaserRenderManager.Clear();

    [Reply("laser_info_list", order: 1)]
    public void RpLaserData(LaserInfoList data)
    {
        // 0: the map that is shown
        if (data.MapId != 0 && data.MapId != MapManager.Instance.CurMapId) return;
        foreach (var mirror in data.LaserInfoes) d_data[mirror.ItemId] = (LaserDirect)mirror.Direct;
    }

    public static LaserObjType TypeOf(BaseGameObjectData data) =>
        data.type == OBJECT_TYPE.BUILD ? LaserConfig.GetRow(MapManager.Instance.CurMapId)?.KindOf(data.resource_id) ?? LaserObjType.None : LaserObjType.None;

    /// <summary>Where a piece faces now.</summary>
    public LaserDirect GetColumnDirectByItemId(BaseGameObjectData data) => d_data.TryGetValue(data.id, out var turned) ? turned
        : LaserConfig.GetRow(MapManager.Instance.CurMapId)?.FacingOf(data.resource_id) ?? LaserDirect.None;

    public void RequestSpin(BaseGameObjectData mirror, Action success_callback)
    {
        isRequesting = true;
        Form form = new() { { "map_id", MapManager.Instance.CurMapId }, { "item_id", mirror.id }, { "direct", (int)GetColumnDirectByItemId(mirror).NextDirect } };
        NetworkManager.Instance.Request("mirror_revolve", form, () =>
        {
            isRequesting = false;
            success_callback();
        }, () => isRequesting = false);
    }

    /// <summary>Fog has lifted, or something has come or gone: at the end of the frame the light finds its way anew.</summary>
    [Hears(EventConfig.EVENT_MAP_SWITCH_FINISH)]
    [Hears(EventConfig.UNLOCK_FOG)]
    [Hears(EventConfig.MAP_INFO_UPDATE)]
    public void DirtyLaserStatus()
    {
        if (update_laser_dirty || MapManager.Instance is not { is_current_visit: false } map || LaserConfig.GetRow(map.CurMapId) == null) return;
        update_laser_dirty = true;
        CoroutineManager.instance!.StartRoutine(HandleUpdateLaser());
    }

    /// <summary>Whoever comes back is told anew how the mirrors stand.</summary>
    [Hears(EventConfig.CLEARMAP)]
    public void OnMapCleared()
    {
        LaserRenderManager.Clear();
        laser_nodes.Clear();
        shown.Clear();
        d_data.Clear();
        IsSolved = is_claiming = false;
    }

    /// <summary>A piece has got its model, or stands differently: the light is drawn anew even if it goes the same way.</summary>
    public void Redraw()
    {
        shown.Clear();
        DirtyLaserStatus();
    }

    /// <summary>Follows the light, and shows it.</summary>
    public void UpdateLaser()
    {
        Look();
        LaserBeam.Trace(pieces, steps);
        IsSolved = steps is [.., { Result: LaserCastResult.Solved }];
        if (IsSolved) RequestSolve(MapManager.Instance.DictSceneObjData[steps[^1].From]);
        if (steps.SequenceEqual(shown)) return;
        shown.Clear();
        shown.AddRange(steps);
        Show();
    }

    /// <summary>A mirror begins to turn: behind it there is no more light.</summary>
    public void ClearEffectFromNode(LaserGameObject mirror)
    {
        int first = shown.FindIndex(it => it.From == mirror.GetID());
        if (first < 0) return;
        shown.RemoveRange(first, shown.Count - first);
        Show();
        LaserRenderManager.CreateSpark(mirror, shown[^1].Travel);
    }

    private IEnumerator HandleUpdateLaser()
    {
        yield return Wait.EndOfFrame;
        update_laser_dirty = false;
        if (MapManager.Instance is not { CurMapId: > 0 }) yield break;
        Look();
        // the last model that comes asks again
        if (laser_nodes.TrueForAll(static it => it.IsInFog() || GetObjFromNode(it) is { ParticlePos: not null })) UpdateLaser();
    }

    private void Look()
    {
        laser_nodes.Clear();
        pieces.Clear();
        foreach (var data in MapManager.Instance.DictSceneObjData.Values)
        {
            var type = TypeOf(data);
            if (type == LaserObjType.None) continue;
            laser_nodes.Add(data);
            pieces.Add(new(data.id, data.logic_pos, type, GetColumnDirectByItemId(data), data.IsInFog()));
        }
    }

    /// <summary>Draws what <see cref="shown"/> says.</summary>
    private void Show()
    {
        LaserRenderManager.Clear();
        foreach (var data in laser_nodes) GetObjFromNode(data)?.SetLightAnim(shown.Exists(it => it.From == data.id || it.To == data.id));
        foreach (var step in shown)
        {
            if (GetObjFromNode(step.From) is not { } piece) continue;
            if (step.Result == LaserCastResult.NoReciever) LaserRenderManager.CreateEmmiterContinuously(piece, step.Travel.Reverse, EndOf(piece.Data.logic_pos, step.Travel));
            else if (step.Result != LaserCastResult.Success) LaserRenderManager.CreateSpark(piece, step.Travel);
            else if (GetObjFromNode(step.To) is { } next) LaserRenderManager.CreateLaserLine(piece, next, step.Travel);
        }
        MapManager.Instance.sorting_order_dirty = true;
    }

    /// <summary>The cell of what holds light that no piece takes: a mirror's back, a wall, or the fog.</summary>
    private Cell EndOf(Cell from, LaserDirect travel)
    {
        var place = from + travel.Step;
        while (!BlockManager.Instance.IsBlock(place.x, place.y) && !FogManager.Instance.IsFogOver(place) && !laser_nodes.Exists(it => it.logic_pos == place)) place += travel.Step;
        return place;
    }

    /// <summary>Light has reached an eye. Each opens something once.</summary>
    private void RequestSolve(BaseGameObjectData eye)
    {
        if (is_claiming || WinningMove.OpenedBy(eye) == null) return;
        is_claiming = true;
        GetObjFromNode(eye)?.TriggerFinAnim();
        CameraController.Instance?.TweenCameraPos(eye, null);
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.light_arrives);
        WinningMove move = new(eye);
        Form form = new() { { "map_id", MapManager.Instance.CurMapId }, { "item_id", eye.id } };
        move.Send("get_laser_reward", form, () => Victory.Admire(() =>
        {
            is_claiming = false;
            move.ShowSpoils();
        }), () => IsSolved = is_claiming = false);
    }

    private static LaserGameObject? GetObjFromNode(BaseGameObjectData? data) => data?.mBaseGameObject as LaserGameObject;
    private static LaserGameObject? GetObjFromNode(int id) => GetObjFromNode(MapManager.Instance.GetGameObjectData(id)) is { ParticlePos: not null } piece ? piece : null;
}
