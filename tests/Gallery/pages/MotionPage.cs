/*
 * Starts a page-turning item, a typewriter text and a looping grid, each with fixed sample data.
 */
using QuayMeadow.Engine;
using QuayMeadow.Game;

namespace QuayMeadow.Gallery;

/// <summary>Pages that turn, a card with two sides, a letter that is being written, a wheel without end.</summary>
public sealed class MotionPage : Component
{
    private const int FirstCrop = 10030, Crops = 7;

    public PageTurningItem turning;
    public TypewriterEffectEx letter;
    public GridLoopView goods;
    public Node write;

    protected override void OnStart()
    {
        turning.SetData();
        EventListener.Get(write).onClick = _ => Write();
        Write();
        // Both handlers have to be set before ReloadData, which asks for the count and fills the
        // cells. Indexes 0 to 6 give the icons 10030 to 10036.
        goods.getItemCountHandler = static () => Crops;
        goods.updateItemHandler = (cell, row, column) => cell.Find("face/icon")?.Get<RawImage>()?.SetTexture("itemicon", $"{FirstCrop + goods.RowColToIndexRelative(row, column)}");
        goods.ReloadData();
        goods.MoveToItemPos(0, false);
    }

    /// <summary>
    /// The speed marks slow the dots down to 0.3 and then return to the 0.05 of the rest.
    /// </summary>
    private void Write() => letter.SetText("Dear neighbour,[speed=0.3] ...[speed=0.05] the <b>goat</b> has eaten <color=#c0392b>your hat</color>. It sends its regards.", 0.05f);
}
