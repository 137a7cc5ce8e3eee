/*
 * Runs one mural from opening to reward. Show opens the layout and SetData builds the cells, then
 * Refresh fills them from PuzzleDataManager, again at each PUZZLE_INFO_UPDATE. Dragged pieces come
 * in through Place, which only changes the data. Once Refresh finds the puzzle finished,
 * PuzzleCompleteAni plays and uncovers picture_mask; a tap on that flies the picture to the bag
 * and hides the view. OnHide then runs what Afterwards has collected.
 */
using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The mural's board, and beside it the pieces that have no place yet.</summary>
public sealed class PuzzleView : LayoutBase
{
    private const float LandSeconds = 0.8f, FadeSeconds = 0.3f, CentreSeconds = 0.8f, FlySeconds = 0.6f, PunchSeconds = 0.2f, Swell = 1.08f;

    // what the finished mural brings, until the picture has been looked at
    private static Action? afterwards;

    public Node btn_help;
    /// <summary>Leads to more pieces when there are none.</summary>
    public Node none_picture;
    /// <summary>The frame with the board in it.</summary>
    public Node picture;
    public RawImage picture_bg, complete_highlight;
    /// <summary>Takes the finished picture along.</summary>
    public Node picture_mask;
    public Node complete_particle, burst;
    public CanvasGroup tray;
    public Grid grid_group;
    /// <summary>Where a piece is while a finger has it: above all others.</summary>
    public Node drag_root;
    public Label tx_picture_num;
    public PuzzleBlockItem puzzle_block, right_block, right_down_block;

    /// <summary>
    /// A cell's position in this list is its index on the board.
    /// </summary>
    private readonly List<PuzzleBlockItem> cells = [];
    private UIItemPool? pool;
    private PuzzleConfig puzzle = null!;
    private int build_id;
    /// <summary>
    /// Where the picture rests in the layout; both closing animations move it away, and OnHide puts
    /// it back.
    /// </summary>
    private Vector3 home;
    /// <summary>
    /// Keeps a further Refresh from starting the finishing animation twice; SetData clears it.
    /// </summary>
    private bool is_complete;

    public static void Show(int puzzle_id, int build_id) => GUIManager.Instance.ShowLayout<PuzzleView>(view => view.SetData(puzzle_id, build_id));

    /// <summary>Does something once nothing hides the map any more.</summary>
    public static void Afterwards(Action act)
    {
        // Actions add up. With the view closed they run at once, otherwise OnHide runs them.
        afterwards += act;
        if (!GUIManager.IsShow(LayoutType.PuzzleView)) DoAfterwards();
    }

    public override void OnShow()
    {
        Listen(EventConfig.PUZZLE_INFO_UPDATE, Refresh);
        EventListener.Get(btn_help).onClick = static _ => HelpView.Show(UtilsFunc.I18n("Puzzle.desc.1"));
        EventListener.Get(none_picture).onClick = _ =>
        {
            PuzzleDataManager.Instance.GotoPuzzleResource();
            Hide();
        };
        EventListener.Get(picture_mask).onClick = _ => PlayFlyBagAni();
    }

    public override void OnHide()
    {
        StopRoutines();
        // A piece still held hangs under drag_root and not in its cell; left there, it would be
        // missing from the board.
        if (drag_root.ChildCount > 0) drag_root.Child(0).Get<PuzzleDragItem>()!.GoBack();
        Tween.Kill(picture);
        picture.LocalPosition = home;
        picture.Scale = Vector2.One;
        DoAfterwards();
    }

    /// <summary>
    /// Drops the waiting actions without running them.
    /// </summary>
    public override void OnClear() => afterwards = null;

    public void SetData(int puzzle_id, int build_id)
    {
        (puzzle, this.build_id, is_complete) = (PuzzleConfig.GetRow(puzzle_id)!, build_id, false);
        picture_bg.SetTexture(puzzle.icon_dark);
        complete_highlight.SetTexture(puzzle.icon_light);
        complete_highlight.Node.Active = picture_mask.Active = complete_particle.Active = burst.Active = false;
        grid_group.Node.Active = true;
        tray.Alpha = 1;
        // One cell's share of the board: 600 by 400 with 3 columns and 2 rows gives 200 by 200.
        var size = grid_group.Node.Rect!.Size / new Vector2(puzzle.Columns, puzzle.Rows);
        grid_group.CellSize = size;
        CreatePuzzleBlock(size);
        // Needs the cells just made. A puzzle that is already finished starts its finishing
        // animation from here.
        Refresh();
    }

    /// <summary>Lays a piece into a cell, if there is room for it.</summary>
    public bool Place(PuzzleBlockItem from, PuzzleBlockItem target)
    {
        if (!target.Takes(from)) return false;
        PuzzleDataManager.Instance.PlacePuzzle(puzzle.id, build_id, from.picture_id, target.index);
        return true;
    }

    protected override void OnCreate() => home = picture.LocalPosition;

    private static void DoAfterwards()
    {
        // Emptied before the call, so that an action which itself calls Afterwards does not have
        // its new entry wiped.
        var act = afterwards;
        afterwards = null;
        act?.Invoke();
    }

    private void CreatePuzzleBlock(Vector2 size)
    {
        pool ??= new(puzzle_block.Node);
        // Takes back the cells of the puzzle shown before, as the number of pieces can differ.
        pool.Clear(grid_group.Node);
        cells.Clear();
        for (int i = 0; i < puzzle.PieceCount; i++) cells.Add(pool.Get(grid_group.Node).Get<PuzzleBlockItem>()!);
        for (int i = 0; i < cells.Count; i++) cells[i].SetData(i, puzzle, size);
        // The index None marks these two as lying beside the board: PuzzleDragItem gives pieces
        // from them, but never drops onto them.
        right_block.SetData(PuzzleDataManager.None, puzzle, size);
        right_down_block.SetData(PuzzleDataManager.None, puzzle, size);
    }

    private void Refresh()
    {
        var mural = PuzzleDataManager.Instance;
        int[] waiting = mural.GetUnusedList(puzzle.id);
        for (int i = 0; i < cells.Count; i++) cells[i].Show(mural.GetBlockPlaceIndex(i, puzzle.id));
        tx_picture_num.Text = $"{waiting.Length}";
        // The list is used from its end: with 4, 7, 9 waiting, right_block shows 9 and
        // right_down_block 7. With only 9 waiting, the second shows None.
        right_block.Show(waiting is [.., var top] ? top : PuzzleDataManager.None);
        right_down_block.Show(waiting is [.., var next, _] ? next : PuzzleDataManager.None);
        none_picture.Active = waiting.Length == 0;
        if (is_complete || !mural.PuzzleFinsh(puzzle.id)) return;
        is_complete = true;
        StartRoutine(PuzzleCompleteAni());
    }

    /// <summary>The joints vanish, and the picture comes to the middle.</summary>
    private IEnumerator PuzzleCompleteAni()
    {
        // Lets the last piece land before anything changes.
        yield return Wait.Seconds(LandSeconds);
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.mural_whole);
        complete_highlight.Node.Active = true;
        // Made transparent before the fade, or the bright picture would appear at once.
        complete_highlight.Colour = Colour.White with { A = 0 };
        Tween.Fade(tray, 0, FadeSeconds).Ease(Ease.Linear);
        yield return Tween.Fade(complete_highlight, 1, FadeSeconds).Ease(Ease.Linear);
        // Only now does the bright picture cover the cells fully; hidden earlier, they would leave
        // the dark background to be seen.
        grid_group.Node.Active = false;
        // Not waited for: it runs alongside the move below, which takes equally long.
        Tween.Scale(picture, Swell, CentreSeconds);
        yield return Tween.LocalMove(picture, default, CentreSeconds).Ease(Ease.InOutSine);
        // The mask takes the tap, so the picture cannot be taken before it has reached the middle.
        picture_mask.Active = complete_particle.Active = burst.Active = true;
    }

    /// <summary>The player takes the picture along.</summary>
    private void PlayFlyBagAni()
    {
        // The mask goes first, so a second tap cannot start another flight.
        picture_mask.Active = complete_particle.Active = burst.Active = false;
        var bag = GUIManager.Instance.posHelper.GetTransformByItemId(PuzzleDataManager.puzzle_item_id, false);
        Tween.Kill(picture);
        Tween.Scale(picture, 0, FlySeconds);
        TweenHelper.DOMoveParabola(picture, bag.Position, FlySeconds, onComplete: () =>
        {
            Tween.Punch(bag, new(0.1f), PunchSeconds, vibrato: 1, elasticity: 0);
            // OnHide gives the picture its place and size back for the next time.
            Hide();
        });
    }
}
