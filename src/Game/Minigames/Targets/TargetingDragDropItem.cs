/*
 * Turns a drag into a shot. SetData has to name the item and the target first, as a drop without a
 * target does nothing. A drop that hits the target and finds the item in the bag starts a
 * TargetShot and sends the request in the same step; the shot refreshes the map only when it has
 * both landed and been answered.
 */
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>An arrow, an ember or a cork. Dropped on the target it flies there.</summary>
public sealed class TargetingDragDropItem : DragDropItem
{
    [Unbound] public int item_id_;
    [Unbound] public BaseGameObjectData? m_building_data_;

    private TargetingView? view;

    private TargetingView View => view ??= Node.InParents<TargetingView>()!;

    public void SetData(int item_id, BaseGameObjectData m_building_data) => (item_id_, m_building_data_) = (item_id, m_building_data);

    public override void OnBeginDrag(PointerEvent e)
    {
        if (IsHeldBack) return;
        base.OnBeginDrag(e);
        View.finger.Active = false;
    }

    public override void OnDrag(PointerEvent e)
    {
        if (!IsHeldBack) base.OnDrag(e);
    }

    /// <summary>
    /// The base ends the drag even for an item that is held back by now, so a drag begun before
    /// that still gets its end.
    /// </summary>
    public override void OnEndDrag(PointerEvent e)
    {
        base.OnEndDrag(e);
        if (IsHeldBack || m_building_data_ == null || !IsOnTarget(e.Position)) return;
        if (BagDataManager.Instance.GetItemCountById(item_id_) < 1)
        {
            HUDController.Tell("ui.insufficient");
            SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.cant_use);
            return;
        }
        OnRequestTargeting(TargetShot.Fire(m_building_data_, item_id_, View.m_show_type, UIItemAnimationManager.PlaceOf(Node), View.drag_root.LocalPosition));
    }

    /// <summary>In the light, and not on the grass around the target.</summary>
    private bool IsOnTarget(Vector2 point) => Input.UiHits(point).Contains(View.drag_root) && m_building_data_!.mBaseGameObject?.IsAt(point) == true;

    /// <summary>
    /// The bag cache is charged as the request goes out, not when the answer comes, and the charge
    /// travels along as pending.
    /// </summary>
    private void OnRequestTargeting(TargetShot shot) =>
        NetworkManager.Instance.Request("hunting", new() { { "map_id", MapManager.Instance.CurMapId }, { "building_id", m_building_data_!.id }, { "item_id", item_id_ } },
            shot.OnAnswered, pending: BagDataManager.Instance.UpdateBagCache(item_id_, -1));
}
