namespace QuayMeadow.Game;

/// <summary>Says how many pieces wait to be laid.</summary>
public sealed class PuzzleBubbleItem : hud_object_info
{
    public Label tx_picture_num;

    public static PuzzleBubbleItem? Show(BaseGameObject target) => HangOver<PuzzleBubbleItem>(nameof(PuzzleBubbleItem), target);
}
