using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>An item's tips over anything on the screen. Who shows them closes them.</summary>
public sealed class ItemTipsView : LayoutBase
{
    private const float TapSeconds = 0.3f, ReadSeconds = 2;

    public StuffTipsItem tips_obj;

    private double shown_at;
    private DelayedCall? reading;

    /// <param name="item_id">an item, building or chest</param>
    /// <param name="pos">in the world, such as that of the item's picture</param>
    /// <param name="words">what is said of it, if not the usual</param>
    public static void Show(int item_id, Vector3 pos, string? words = null) => GUIManager.Instance.ShowLayout<ItemTipsView>(view => view.SetData(item_id, pos, words));

    /// <summary>Over the item's picture, as long as it is held.</summary>
    public static void ShowWhileHeld(Node picture, int item_id) => ShowWhileHeld(picture, () => item_id, null);

    /// <param name="picture">the item's</param>
    /// <param name="item_id">what it shows when it is touched</param>
    /// <param name="words">what is said of it, if not the usual</param>
    public static void ShowWhileHeld(Node picture, Func<int> item_id, Func<string>? words) => EventListener.Get(picture).onPress = (_, pressed) =>
    {
        if (pressed) Show(item_id(), picture.Position, words?.Invoke());
        else if (!EventListener.Get(picture).is_drag && GUIManager.Live<ItemTipsView>() is { } view) view.LetGo();
        else GUIManager.Instance.HideLayout(LayoutType.ItemTipsView);
    };

    public override void OnHide() => reading?.Cancel();

    public void SetData(int item_id, Vector3 pos, string? words)
    {
        reading?.Cancel();
        shown_at = Time.Now;
        tips_obj.PlaceAt(pos);
        var item = new BagItemData(item_id);
        tips_obj.lblName.Text = item.Name;
        tips_obj.lblDesc.Text = words ?? item.Desc;
    }

    /// <summary>Nobody reads as fast as they tap: after a mere tap it stays for a moment, or until the next touch.</summary>
    private void LetGo()
    {
        if (Time.Now - shown_at > TapSeconds)
        {
            Hide();
            return;
        }
        reading = After(ReadSeconds, Hide);
        Listen(EventConfig.EVENT_UI_DOWN, Hide);
        Listen(EventConfig.EVENT_SCENE_TOUCH_DOWN, Hide);
    }
}
