/*
 * Feeds a furnace in two ways that both end in Feed: a drop on the window's drag root gives one
 * piece, and a long press runs Fill, which gives pieces until one is refused, the finger lifts or
 * IsHeldBack turns true. Feed checks the bag and the furnace, then hands the piece to
 * MeltDataManager.RequestMelt. Press resets num, which sets the pace of Fill and tells
 * ItemMeltView whether a click came after pouring.
 */
using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Something that a furnace takes: it is dropped into the fire piece by piece, or pours in faster and faster while it is held.</summary>
public sealed class MeltDragDropItem : DragDropItem
{
    private const float FirstWait = 0.3f, Pressed = 0.7f;

    [Unbound] public int item_id;
    [Unbound] public BaseGameObjectData? m_building_data;

    /// <summary>Pieces since the finger came down.</summary>
    [Unbound] public int num;

    private ItemMeltView? view;
    private Routine? filling;

    private ItemMeltView View => view ??= Node.InParents<ItemMeltView>()!;

    /// <summary>Seconds until the next piece.</summary>
    private float wait_time => num <= 4 ? 0.45f : num <= 14 ? 0.25f : 0.15f;

    public void SetData(int item_id, BaseGameObjectData m_building_data)
    {
        (this.item_id, this.m_building_data) = (item_id, m_building_data);
        var listener = EventListener.Get(Node);
        listener.onPress = Press;
        listener.onLongPress = LongPress;
    }

    public override void OnBeginDrag(PointerEvent e)
    {
        if (IsHeldBack) return;
        base.OnBeginDrag(e);
        View.tips_obj.Node.Active = false;
    }

    public override void OnDrag(PointerEvent e)
    {
        if (!IsHeldBack) base.OnDrag(e);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        base.OnEndDrag(e);
        if (!IsHeldBack && Input.UiHits(e.Position).Contains(View.drag_root)) Feed(e.Position);
    }

    /// <summary>
    /// If the item is disabled while pressed, it would otherwise come back at 0.7 of its size.
    /// </summary>
    protected override void OnDisable() => Node.Scale = Vector2.One;

    private static void Refuse(string text)
    {
        HUDController.Tell(text);
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.cant_use);
    }

    private void Press(Node go, bool pressed)
    {
        go.Scale = new(pressed ? Pressed : 1);
        // Reset on the press and not on the release, so the click handler can still see whether
        // this touch has poured.
        if (pressed) num = 0;
    }

    private void LongPress(Node go, bool pressed)
    {
        // Stops the pouring on release, and keeps a new long press from running beside an old one.
        StopRoutine(filling);
        if (pressed) filling = StartRoutine(Fill());
    }

    private IEnumerator Fill()
    {
        yield return Wait.Seconds(FirstWait);
        // a story that has what it waited for takes no more
        while (!IsHeldBack)
        {
            // Counted before Feed, so a refused first piece also keeps the click from opening the
            // tip.
            num++;
            if (!Feed(Input.Position)) yield break;
            // Pieces 1 to 4 are each followed by 0.45 s, 5 to 14 by 0.25 s, later ones by 0.15 s.
            // Leaving frame times aside, piece 5 comes 2.1 s after the long press begins and piece
            // 15 after 4.6 s.
            yield return Wait.Seconds(wait_time);
        }
    }

    /// <returns>whether the furnace has taken a piece</returns>
    private bool Feed(Vector2 from)
    {
        SoundManager.Instance().VibrateOnceLight();
        if (m_building_data is not { } building) return false;
        // RequestMelt changes bag and furnace before the server answers, so this check and the
        // next already count the pieces sent a moment ago.
        if (BagDataManager.Instance.GetItemCountById(item_id) < 1)
        {
            Refuse("ui.insufficient");
            return false;
        }
        if (!MeltDataManager.Instance.GetMeltInfoById(building.id).is_meltable)
        {
            Refuse("energy.cool.down");
            return false;
        }
        if (new BagItemData(item_id).icon is [var bundle, var asset, ..])
            UIItemAnimationManager.Instance.PlayItemCostAnim(bundle, asset, View.drag_root.LocalPosition, GUIManager.Instance.ScreenPosToUIPos(new(from, 0)));
        MeltDataManager.Instance.RequestMelt(building.id, item_id);
        // the furnace swallows it
        (building.mBaseGameObject as BuildGameObject)?.SetIsClick();
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.item_melt);
        return true;
    }
}
