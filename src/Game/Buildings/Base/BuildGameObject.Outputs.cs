/*
 * Keeps one pooled icon for each waiting item, in the order of the ids handed in.
 * UpdateCurrentOutputHuds compares counts: surplus icons are collected from the front, the rest
 * are relabelled, and missing ones are loaded through callbacks that may come later.
 * CorrectOutputHuds clears a surplus first, so that nothing flies. While output_ui_item_objs holds
 * anything, CheckSigns finds no room for bubbles.
 */
namespace QuayMeadow.Game;

// The icons over it of what lies ready.
public partial class BuildGameObject
{
    private const string HudBundle = "layout", HudAsset = "hud_tex_icon";
    private const float FlightGap = 0.5f;
    private const int FlightHeight = 50;

    private readonly List<BuildingItemHud> output_ui_item_objs = [];
    /// <summary>
    /// Set while icons are on their way. An update in that time would count too few and load them
    /// twice, so it is ignored.
    /// </summary>
    private bool loading_huds;

    /// <summary>
    /// Shows exactly these items. What is no longer there has been collected: it flies to the counters. So nobody may ask for
    /// fewer only because a map is left.
    /// </summary>
    public void UpdateCurrentOutputHuds(List<int> item_ids)
    {
        if (loading_huds || !GUIManager.Instance.IsUpdateBuildingItemHud() || MapManager.Instance.is_current_visit) return;
        // Three icons and one id give a surplus of 2: two fly off, 0.5 seconds apart, and the
        // third takes item_ids[0].
        int surplus = output_ui_item_objs.Count - item_ids.Count;
        for (int i = 0; i < surplus; i++) Collect(i);
        for (int i = 0; i < output_ui_item_objs.Count; i++) output_ui_item_objs[i].UpdateHudData(item_ids[i], this, i);
        if (surplus < 0) LoadOutputHuds(item_ids);
    }

    /// <summary>The same when the server has counted anew: what is missing has not been collected.</summary>
    public void CorrectOutputHuds(List<int> item_ids)
    {
        if (output_ui_item_objs.Count > item_ids.Count) ReturnOutputHuds();
        UpdateCurrentOutputHuds(item_ids);
    }

    private void Collect(int flight)
    {
        var icon = output_ui_item_objs[0];
        output_ui_item_objs.RemoveAt(0);
        if (!IsAutoOutputCycle())
        {
            var item = new BagItemData(icon.item_id);
            // Read before GiveBack, since the flight may start only after the icon has returned to
            // the pool.
            var from = icon.Node.LocalPosition + new System.Numerics.Vector3(0, FlightHeight, 0);
            CoroutineManager.instance!.After(flight * FlightGap, () => UIItemAnimationManager.Instance.PlayClaimItemAnim(item, from));
        }
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.claim_item);
        GiveBack(icon);
    }

    private void LoadOutputHuds(List<int> item_ids)
    {
        int known = output_ui_item_objs.Count, missing = item_ids.Count - known;
        // Set before the first request: if the pool answers at once, the last callback must be
        // able to reset it.
        loading_huds = missing > 0;
        // the list may be refilled before they arrive
        int[] items = missing > 0 ? [.. item_ids] : [];
        for (int i = known; i < items.Length; i++)
        {
            // A copy for each callback, as they would all share i and see its final value.
            int place = i;
            ObjectPoolManager.Instance().GetObject(HudBundle, HudAsset, node =>
            {
                // Counted before the null check, so that a failed load also ends the waiting.
                if (--missing == 0) loading_huds = false;
                if (node == null) return;
                if (Destroyed)
                {
                    ObjectPoolManager.Instance().ReturnObject(HudBundle, HudAsset, node, true);
                    return;
                }
                var layer = GUIManager.Instance.HUDController;
                var root = layer.GetBuildingHudRootByName(GetID().ToString());
                layer.PutInOrder(root, this);
                node.SetParent(root, false);
                node.SiblingIndex = 0;
                node.Active = true;
                var icon = node.Get<BuildingItemHud>()!;
                output_ui_item_objs.Add(icon);
                icon.UpdateHudData(items[place], this, place);
                CheckSigns();
            }, true);
        }
    }

    private void ReturnOutputHuds()
    {
        output_ui_item_objs.ForEach(GiveBack);
        output_ui_item_objs.Clear();
    }

    private static void GiveBack(BuildingItemHud icon)
    {
        icon.ef_go.Active = false;
        icon.Clear();
        ObjectPoolManager.Instance().ReturnObject(HudBundle, HudAsset, icon.Node, true);
    }
}
