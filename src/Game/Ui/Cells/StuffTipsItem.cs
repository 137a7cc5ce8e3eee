using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>
/// Tells what an item is and leads to where it comes from. The next touch beside it closes it; where it only tells, also one on the bubble, for what
/// lies below.
/// </summary>
public sealed class StuffTipsItem : Component
{
    private const float Rim = 20;

    public Label lblName, lblDesc;
    public Node btn_goto, mask;
    /// <summary>Its paper. Near an edge of the screen it moves aside, or below the item; the tail points to it all the same.</summary>
    public Node bubble, tail;

    // as they are laid out
    private float rise, foot;

    /// <summary>Tells about an item that lies there.</summary>
    /// <param name="over">its picture</param>
    /// <param name="item">see <see cref="SetData(BagItemData, int[])"/></param>
    /// <param name="special_goto">see there</param>
    public void ShowOver(Node over, BagItemData item, int[]? special_goto = null)
    {
        SetData(item, special_goto);
        PlaceOver(over);
    }

    /// <param name="over">its picture</param>
    /// <param name="item">the item</param>
    /// <param name="lead">goes to where there is more of it</param>
    public void ShowOver(Node over, BagItemData item, Action lead)
    {
        ShowOver(over, item);
        EventListener.Get(btn_goto).onClick = _ =>
        {
            Node.Active = false;
            lead();
        };
    }

    /// <summary>Tells anything, without a way to go.</summary>
    /// <param name="over">what it is about</param>
    /// <param name="name">in the player's language, like the text</param>
    public void ShowOver(Node over, string name, string text)
    {
        (lblName.Text, lblDesc.Text) = (name, text);
        PlaceOver(over);
    }

    /// <summary>The same, growing out of it.</summary>
    /// <param name="over">its picture</param>
    /// <param name="item">the item</param>
    /// <param name="leave">closes the window when the player wants to go to where the item comes from</param>
    public void GrowOver(Node over, BagItemData item, Action leave)
    {
        ShowOver(over, item);
        var lead = EventListener.Get(btn_goto).onClick;
        EventListener.Get(btn_goto).onClick = button =>
        {
            leave();
            lead?.Invoke(button);
        };
        TweenHelper.GrowIn(Node);
    }

    /// <summary>With what the player still lacks to make it. Buildings and chests are ignored.</summary>
    public void SetData(int item_id)
    {
        if (item_id >= BagDataManager.BUILD_BEGIN || ItemConfig.GetRow(item_id) is not { } item) return;
        lblName.Text = UtilsFunc.I18n(item.name);
        // 1 and 3: those that the player can build
        if (TaskDataManager.Instance.GetOutputBuilding(item_id) is [{ tag: 1 or 3 } maker, ..] && !TaskDataManager.Instance.CanOutputByID(item_id))
            lblDesc.Text = UtilsFunc.I18n("item.desc.building", UtilsFunc.I18n(maker.name));
        else if (PlayerDataManager.Instance.Player?.Level < item.unlock) lblDesc.Text = UtilsFunc.I18n("item.desc.level", item.unlock);
        else lblDesc.Text = UtilsFunc.I18n(item.desc);
    }

    /// <param name="itemData">an item, building or chest</param>
    /// <param name="special_goto">where to look instead of the nearest source: the first of these that the map has</param>
    public void SetData(BagItemData itemData, int[]? special_goto)
    {
        lblName.Text = itemData.Name;
        lblDesc.Text = itemData.Desc;
        EventListener.Get(btn_goto).onClick = _ =>
        {
            if (special_goto is [not 0, ..])
            {
                GUIManager.Instance.HideLayout(LayoutType.ItemComposeView);
                TaskDataManager.Instance.TaskGotoChangefulObject(special_goto, true);
            }
            else MapManager.Instance.ItemTipsGoto(itemData.Id);
        };
    }

    protected override void OnCreate()
    {
        (rise, foot) = (bubble.LocalPosition.Y, tail.LocalPosition.Y);
        bubble.Get<Graphic>()!.HitTarget = btn_goto.Active;
        EventListener.Get(mask).onClick = _ => Node.Active = false;
    }

    /// <summary>A story would keep the player from closing it again.</summary>
    private void PlaceOver(Node over)
    {
        if (StoryDataManager.Instance.IsCurrentStoryPlaying()) Node.Active = false;
        else PlaceAt(over.Position);
    }

    /// <summary>Its tail points there; no part of it leaves the screen.</summary>
    public void PlaceAt(Vector3 point)
    {
        // anew: the touch that calls it here closes the one that was open
        Node.Active = false;
        Node.Active = true;
        Node.Position = point;
        var ui = GUIManager.Instance;
        var (place, room) = (ui.ugui_cache_root.ToLocal(new(Node.Position.X, Node.Position.Y)), new Vector2(ui.canvasScaler.width, ui.canvasScaler.height) / 2 - new Vector2(Rim));
        float most = room.X - bubble.Rect!.Width / 2, aside = Math.Clamp(place.X, -most, most) - place.X, height = bubble.Rect.Height;
        bool hangs = place.Y + rise + height > room.Y;
        bubble.LocalPosition = new(aside, hangs ? -rise - height : rise, 0);
        tail.LocalPosition = new(-aside, hangs ? height - foot : foot, 0);
        tail.Angle = hangs ? 180 : 0;
    }
}
