using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>An item's tips over anything on the screen. Who shows them closes them.</summary>
public sealed class ItemTipsView : LayoutBase
{
    public StuffTipsItem tips_obj;

    /// <param name="item_id">an item, building or chest</param>
    /// <param name="pos">in the world, such as that of the item's picture</param>
    /// <param name="words">what is said of it, if not the usual</param>
    public static void Show(int item_id, Vector3 pos, string? words = null) => GUIManager.Instance.ShowLayout<ItemTipsView>(view => view.SetData(item_id, pos, words));

    /// <summary>Over the item's picture, as long as it is held.</summary>
    public static void ShowWhileHeld(Node picture, int item_id) => EventListener.Get(picture).onPress = (_, pressed) =>
    {
        if (pressed) Show(item_id, picture.Position);
        else GUIManager.Instance.HideLayout(LayoutType.ItemTipsView);
    };

    public void SetData(int item_id, Vector3 pos, string? words)
    {
        tips_obj.Node.Position = pos;
        var item = new BagItemData(item_id);
        tips_obj.lblName.Text = item.Name;
        tips_obj.lblDesc.Text = words ?? item.Desc;
    }
}
