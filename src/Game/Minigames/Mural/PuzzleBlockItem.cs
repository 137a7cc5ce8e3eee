using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A cell of the mural with the piece that lies in it, or one of the places beside it.</summary>
public sealed class PuzzleBlockItem : Component
{
    private const float PopSeconds = 0.25f, RightSeconds = 0.8f, WrongSeconds = 0.5f, LoosePiece = 0.74f;

    public PuzzleDragItem piece;
    public RawImage icon;
    /// <summary>Frames: the piece belongs here, it does not, and one may be laid down here.</summary>
    public Node green_frame, red_frame, selected_frame;
    public Node sign_ok;

    /// <summary>-1 beside the board.</summary>
    [Unbound] public int index;
    /// <summary>-1 = none.</summary>
    [Unbound] public int picture_id;
    private int puzzle_id;

    /// <summary>The piece belongs here, and stays.</summary>
    public bool IsRight => picture_id != PuzzleDataManager.None && picture_id == index;

    /// <param name="index">its number; -1 beside the board</param>
    /// <param name="puzzle">the mural</param>
    /// <param name="size">of a piece</param>
    public void SetData(int index, PuzzleConfig puzzle, Vector2 size)
    {
        (this.index, puzzle_id, picture_id) = (index, puzzle.id, PuzzleDataManager.None);
        piece.Node.Rect!.Size = size;
        icon.SetTexture(puzzle.icon_light);
        ShowFrame(null);
    }

    public void Show(int picture_id)
    {
        this.picture_id = picture_id;
        piece.Node.Active = picture_id != PuzzleDataManager.None;
        if (!piece.Node.Active) return;
        PuzzleDataManager.SetRawUVRect(icon, puzzle_id, picture_id);
        float light = IsRight || index == PuzzleDataManager.None ? 1 : LoosePiece;
        icon.Colour = new(light, light, light, 1);
    }

    /// <summary>Whether a piece may be laid here: on the board two can change places, but one from beside it needs a free cell.</summary>
    public bool Takes(PuzzleBlockItem from) =>
        index != PuzzleDataManager.None && !IsRight && (picture_id == PuzzleDataManager.None || from.index != PuzzleDataManager.None);

    /// <summary>Says whether a piece that is held over it may be laid here.</summary>
    public void Answer(PuzzleBlockItem from) => ShowFrame(Takes(from) ? selected_frame : red_frame);

    public void EndTouch() => ShowFrame(null);

    /// <summary>A piece has come to lie here.</summary>
    public void ZoomAni()
    {
        var frame = IsRight ? green_frame : red_frame;
        ShowFrame(frame);
        frame.Scale = new(1.15f);
        Tween.Scale(frame, 1, PopSeconds).Ease(Ease.OutBack);
        SoundManager.Instance().PlayEffect(IsRight ? SoundManager.audio_assets_config.mural_right : SoundManager.audio_assets_config.mural_lay);
        if (IsRight)
        {
            sign_ok.Active = true;
            sign_ok.Scale = default;
            Tween.Scale(sign_ok, 1, PopSeconds).Ease(Ease.OutBack);
        }
        After(IsRight ? RightSeconds : WrongSeconds, EndTouch);
    }

    private void ShowFrame(Node? shown)
    {
        green_frame.Active = shown == green_frame;
        red_frame.Active = shown == red_frame;
        selected_frame.Active = shown == selected_frame;
        sign_ok.Active = false;
    }
}
