using System.Numerics;

namespace QuayMeadow.Game;

// The bubbles that tell what clearing takes: over the resource that is chosen, and fainter ones over its neighbours.
public sealed partial class ResourceGameObject
{
    private const int MostBubbles = 3;
    // pixels, of a finger that taps twice to be sure
    private const float LateSeconds = 0.8f, SamePlace = 40;

    private static readonly Dictionary<BaseGameObjectData, hud_res_cost_info> _dict_cost_hud = [];
    private static BaseGameObjectData? cur_gameobject_data;
    private static float offered_at = float.MinValue;
    private static Vector2 offered_by;

    /// <summary>Chooses a resource.</summary>
    /// <param name="res_data">the resource</param>
    /// <param name="show_nearby">tell the costs of two neighbours too</param>
    public static void SetResCostInfo(BaseGameObjectData res_data, bool show_nearby)
    {
        cur_gameobject_data = res_data;
        if (_dict_cost_hud.ContainsKey(res_data))
        {
            RefreshSelect();
            return;
        }
        HideResCostInfo();
        List<BaseGameObjectData> chosen = [res_data];
        // a story speaks of this one only
        if (show_nearby && !StoryDataManager.Instance.IsCurrentStoryPlaying()) AddNeighbours(chosen, res_data.logic_pos.FogTile);
        foreach (var data in chosen) AddCostHud(data, res_data);
    }

    /// <summary>Some resources tell their cost all the time. What the player has chosen stays chosen.</summary>
    public static void ShowSteadyCost(BaseGameObjectData data)
    {
        if (data.is_always_show_bubble && !_dict_cost_hud.ContainsKey(data)) AddCostHud(data, data);
    }

    /// <summary>How high the price over a resource is, on the canvas; 0 without one.</summary>
    public static float CostHeight(BaseGameObjectData data) => _dict_cost_hud.TryGetValue(data, out var price) ? price.Node.Rect!.Height : 0;

    /// <summary>Hides all but those that always show.</summary>
    public static void HideResCostInfo()
    {
        foreach (var data in _dict_cost_hud.Keys)
            if (!data.is_always_show_bubble) RemoveCostHud(data);
    }

    /// <summary>Whoever is sent to something must not clear, by a tap on it, what lies before it; nor do two things call at once.</summary>
    public static void KeepPricesOff(BaseGameObject target)
    {
        var area = target.GetUIArea();
        if (MapManager.Instance.Shown.Choice.Offered is { } next && next != target
            || _dict_cost_hud.Any(it => it.Key != target.Data && !it.Key.is_always_show_bubble && ScreenRoom.AreaOf(it.Value.Node).Overlaps(area)))
            MapManager.Instance.SelectResObject(null, show_nearby: true);
    }

    public static void RemoveCostHud(BaseGameObjectData data)
    {
        if (_dict_cost_hud.Remove(data, out var bubble)) bubble.Hide();
    }

    /// <summary>Whether a tap may still be meant for the last one: the next price has come up right under the finger.</summary>
    public static bool IsLateTap => TimeManager.time - offered_at is >= 0 and < LateSeconds && Vector2.Distance(Input.Position, offered_by) < SamePlace;

    /// <summary>The chosen one is being cleared: the next that shows its cost is chosen, if there is one.</summary>
    public static BaseGameObjectData? ShowNextCostInfo()
    {
        (offered_at, offered_by) = (TimeManager.time, Input.Position);
        if (cur_gameobject_data != null) RemoveCostHud(cur_gameobject_data);
        foreach (var data in _dict_cost_hud.Keys)
        {
            if (data.is_always_show_bubble) continue;
            cur_gameobject_data = data;
            RefreshSelect();
            return data;
        }
        return null;
    }

    private static void AddCostHud(BaseGameObjectData data, BaseGameObjectData selected)
    {
        if (!MapManager.Instance.IsTargetMining(data) && hud_res_cost_info.Show(data, selected) is { } bubble) _dict_cost_hud[data] = bubble;
    }

    private static void RefreshSelect()
    {
        foreach (var bubble in _dict_cost_hud.Values) bubble.RefreshSelect(cur_gameobject_data!);
    }

    private static void AddNeighbours(List<BaseGameObjectData> chosen, Cell tile)
    {
        const int Side = FogGridData.Side;
        var map = MapManager.Instance;
        for (int i = 0; i < Side * Side && chosen.Count < MostBubbles; i++)
        {
            // a bomb clears what the player could clear too
            if (MapGridDataManager.Instance.GetRegistObj(tile.x * Side + i / Side, tile.y * Side + i % Side) is { } data
                && map.IsGameObjectCanBomb(data) && data.IsCanMine() && !chosen.Contains(data)) chosen.Add(data);
        }
    }
}
