/*
 * Carries one mural piece through a drag. OnBeginDrag decides whether the piece may move and hangs
 * it under the view's drag_root, OnDrag tells the cell under the finger about it, and OnEndDrag
 * asks PuzzleView.Place to lay it there. Every drag that began ends through GoBack, which returns
 * the node to its own cell, so what moves between cells is the picture and not the node.
 */
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A piece of the mural that follows the finger. Let go over a cell that takes it, it lies there; else it glides back.</summary>
public sealed class PuzzleDragItem : DragDropItem
{
    private const float Lifted = 1.06f, LiftSeconds = 0.1f, GlideSeconds = 0.12f, Tilt = 3, TiltSeconds = 0.6f, ShakeSeconds = 0.3f;

    /// <summary>The cell that it lies in.</summary>
    [Unbound] public PuzzleBlockItem self_block = null!;

    public Node shadow;

    private PuzzleView view = null!;
    private PuzzleBlockItem? over_item;
    /// <summary>
    /// Decided once when a drag begins; the later drag events do nothing while it is false.
    /// </summary>
    private bool is_can_drag;

    public override void OnBeginDrag(PointerEvent e)
    {
        is_can_drag = !self_block.IsRight && !PuzzleDataManager.Instance.is_drag_cd;
        if (!is_can_drag)
        {
            Tween.Kill(Node, complete: true);
            Tween.Shake(Node, 5, ShakeSeconds);
            return;
        }
        Tween.Kill(Node, complete: true);
        base.OnBeginDrag(e);
        Node.SetParent(view.drag_root);
        shadow.Active = true;
        Tween.Scale(Node, Lifted, LiftSeconds);
        Node.Angle = -Tilt;
        Tween.Turn(Node, Tilt, TiltSeconds).Ease(Ease.InOutSine).Loops(-1, backAndForth: true);
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.mural_lift);
    }

    public override void OnDrag(PointerEvent e)
    {
        if (!is_can_drag) return;
        base.OnDrag(e);
        var cell = CellAt(e.Position);
        if (cell == over_item) return;
        over_item?.EndTouch();
        over_item = cell;
        over_item?.Answer(self_block);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        if (!is_can_drag) return;
        // Both are read first, because GoBack clears over_item and moves the node away from where
        // the finger let go.
        var (from, target) = (Node.Position, over_item);
        base.OnEndDrag(e);
        GoBack();
        if (target == null || !view.Place(self_block, target))
        {
            Glide(from);
            // 'picture_id' is read after Place, so it tells what this cell holds now: a piece from
            // beside the board leaves nothing here to swap.
            return;
        }
        // what lay there has changed places with it
        if (self_block.index != PuzzleDataManager.None && self_block.picture_id != PuzzleDataManager.None)
        {
            self_block.piece.Glide(target.Node.Position);
            self_block.ZoomAni();
        }
        target.piece.Glide(from);
        target.ZoomAni();
    }

    /// <summary>No finger has it any more.</summary>
    public void GoBack()
    {
        is_can_drag = false;
        over_item?.EndTouch();
        // PuzzleView.OnHide calls this too, in the middle of a drag; with is_can_drag false the
        // rest of that drag is ignored.
        over_item = null;
        Node.SetParent(self_block.Node);
        Node.SiblingIndex = 0;
        Glide(self_block.Node.Position);
    }

    protected override void OnStart()
    {
        base.OnStart();
        view = Node.InParents<PuzzleView>()!;
        self_block = Node.InParents<PuzzleBlockItem>()!;
    }

    /// <summary>Comes from somewhere to where it lies.</summary>
    private void Glide(Vector3 from)
    {
        // Ends the endless tilt, which stops at any angle, so angle and scale are set anew. The
        // target is the parent's origin: the node must already hang under its cell.
        Tween.Kill(Node);
        shadow.Active = false;
        Node.Angle = 0;
        Node.Scale = Vector2.One;
        Node.Position = from;
        Tween.LocalMove(Node, default, GlideSeconds);
    }

    private PuzzleBlockItem? CellAt(Vector2 point)
    {
        var hits = Input.UiHits(point);
        // Skips its own cell and the blocks beside the board, whose index is None.
        for (int i = 0; i < hits.Count; i++)
            if (hits[i].Get<PuzzleBlockItem>() is { } cell && cell != self_block && cell.index != PuzzleDataManager.None) return cell;
        return null;
    }
}
