/*
 * Lets the player start a product by dragging its ingredients onto the building. OnBeginDrag
 * gathers the active slots, OnDrag fans them out around the held one, and OnEndDrag puts them back
 * and checks the drop. The subclass supplies the slots and Begin, and may add conditions through
 * IsStaffed and HasRoom. SetData must have named the product and building before a drop can begin
 * anything.
 */
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>An ingredient of the chosen product. All of them are dragged together, and dropped on the building they begin it.</summary>
public abstract class IngredientDragItem : DragDropItem
{
    /// <summary>From one ingredient to the next while they are held, in the world.</summary>
    private static readonly Vector3 fan = new(0.46f, -0.2f, 0);

    [Unbound] public int composeTargetID;
    [Unbound] public BaseGameObjectData? mBuildingData;

    private readonly List<IngredientDragItem> all_icons = [];
    private BuildingWindow? window;

    /// <summary>Those of the chosen product, and some that are out of use.</summary>
    protected abstract IngredientDragItem[] Slots { get; }

    protected BuildingWindow Window => window ??= Node.InParents<BuildingWindow>()!;

    public void SetData(int targetID, BaseGameObjectData m_building_data) => (composeTargetID, mBuildingData) = (targetID, m_building_data);

    public override void OnBeginDrag(PointerEvent e)
    {
        if (IsHeldBack) return;
        base.OnBeginDrag(e);
        // Gathered anew for each drag, since the active slots change with the product; their order
        // here is their order in the fan.
        all_icons.Clear();
        all_icons.AddRange(Slots.Where(static it => it.Node.ActiveInTree));
    }

    public override void OnDrag(PointerEvent e)
    {
        if (IsHeldBack) return;
        base.OnDrag(e);
        int held = all_icons.IndexOf(this);
        for (int i = 0; i < all_icons.Count; i++)
            if (i != held) all_icons[i].Node.Position = Node.Position + fan * (i - held);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        if (IsHeldBack) return;
        // Done before the checks below, so the icons also return after a missed or refused drop.
        foreach (var item in all_icons) item.Node.LocalPosition = default;
        if (mBuildingData is not { } building || !Input.UiHits(e.Position).Contains(Window.drag_root)) return;
        var recipe = ItemComposeConfig.GetRow(composeTargetID)!;
        int unlock = new BagItemData(composeTargetID).unlock;
        var cost = Composing.CostOf(recipe, ItemConfig.GetRow);
        // A single obstacle comes back even if several conditions fail, so the player is told one
        // reason at a time.
        var obstacle = Composing.FindObstacle(PlayerDataManager.Instance.Player!.Level >= unlock, cost, BagDataManager.Instance.GetItemCountById, IsStaffed(building), HasRoom(building));
        if (obstacle != ComposeObstacle.None)
        {
            Refuse(obstacle, unlock);
            return;
        }
        var (flights, from) = (UIItemAnimationManager.Instance, GUIManager.Instance.ScreenPosToUIPos(new(e.Position, 0)));
        // An ingredient whose icon list has fewer than two entries is still used, but nothing
        // flies for it.
        foreach (int id in recipe.cost_id)
            if (new BagItemData(id).icon is [var bundle, var asset, ..]) flights.PlayItemCostAnim(bundle, asset, Window.drag_root.LocalPosition, from);
        Begin(building, recipe, cost);
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.general_confirm);
        SoundManager.Instance().VibrateOnceSuccess();
    }

    protected abstract void Begin(BaseGameObjectData building, ItemComposeConfig recipe, List<(int Item, int Count)> cost);

    /// <summary>
    /// Both conditions count as met unless a subclass overrides them.
    /// </summary>
    protected virtual bool IsStaffed(BaseGameObjectData building) => true;
    protected virtual bool HasRoom(BaseGameObjectData building) => true;

    protected virtual void Refuse(ComposeObstacle obstacle, int unlock)
    {
        // The last case takes whatever is not named above it, so a new kind of obstacle would be
        // told as a shortage of workers until it gets its own line.
        HUDController.Tell(obstacle switch
        {
            ComposeObstacle.Level => "ui.requires.level",
            ComposeObstacle.Ingredients => "ui.insufficientingredients.title",
            ComposeObstacle.Gold => "item.cost.gold.tips",
            ComposeObstacle.Room => "item.composite.no.space",
            _ => "ui.shortage.worker",
        }, unlock);
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.cant_use);
    }
}
