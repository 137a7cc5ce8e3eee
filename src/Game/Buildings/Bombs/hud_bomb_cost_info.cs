/*
 * Shows a selected barrel's price on a badge, which Show takes and SetData ties to the barrel.
 * Presses and map taps can then set IsSelectObj to false, which clears the marks and checks the
 * signs again.
 */
namespace QuayMeadow.Game;

/// <summary>The gems that a barrel costs. A tap on it is the second tap on the barrel; a tap elsewhere leaves the barrel alone.</summary>
public sealed class hud_bomb_cost_info : hud_object_info, ISignOfWorld
{
    private const string _asset_name = "hud_bomb_info";

    public Label lbl_cost;

    private BuildBombStaticGameObject barrel = null!;

    public static hud_bomb_cost_info? Show(BuildBombStaticGameObject barrel)
    {
        var badge = Take<hud_bomb_cost_info>(_asset_name, GUIManager.Instance.HUDController.MapSigns);
        badge?.SetData(barrel);
        return badge;
    }

    public void SetData(BuildBombStaticGameObject barrel)
    {
        this.barrel = barrel;
        // Read once, here: 0 in Fern Hollow or without a config row.
        lbl_cost.Text = $"{BuildBombStaticGameObject.Price}";
        EventListener.Get(Node).onClick = _ => MapManager.Instance.OnClickSceneObj(barrel, show_nearby: true, ignore_story: false);
        UpdatePosition(barrel.Data);
        Node.Scale = new(1, 0);
        Unfold();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventConfig.EVENT_UI_DOWN, EventUINotify);
        // The tapped barrel stays selected, so that its next tap can set it off; anything but a
        // game object becomes null and deselects all.
        Listen(EventConfig.EVENT_ON_CLICK_SCENE, static tap => BuildBombStaticGameObject.ClearSelectedBombsExcept(tap[0] as BaseGameObject));
    }

    private void EventUINotify(object[] press)
    {
        if (IsElsewhere<hud_bomb_cost_info>(press)) barrel.IsSelectObj = false;
    }
}
