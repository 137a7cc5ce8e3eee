/*
 * Fills a grid with as many faces as the global config says; a tap on one sends its name to the
 * chat and closes the view, a tap on the mask only closes it.
 */
namespace QuayMeadow.Game;

/// <summary>The faces that can be said in the chat. They are called e1, e2 and so on.</summary>
public sealed class ChatEmojiView : LayoutBase
{
    public const string Bundle = "emoji";

    public Node mask;
    public GridView lvEmoji;

    public override void OnShow()
    {
        EventListener.Get(mask).onClick = Hide;
        int emojiNum = GlobalConfig.Number(GlobalConfig.GetRow("emoji_num"));
        lvEmoji.item_temp.Active = false;
        lvEmoji.getItemCountHandler = () => emojiNum;
        lvEmoji.updateItemHandler = (cell, row, col) =>
        {
            // Cells count from 0, names from 1: index 0 shows e1.
            string name = $"e{lvEmoji.RowColToIndex(row, col) + 1}";
            cell.Find("face/icon")!.Get<RawImage>()!.SetTexture(Bundle, name);
            EventListener.Get(cell).onClick = _ =>
            {
                ChatDataManager.Instance.RequestSendEmoji(name);
                Hide();
            };
        };
        lvEmoji.ReloadData();
    }
}
