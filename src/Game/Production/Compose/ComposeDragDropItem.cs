/*
 * Answers for workshops what the shared ingredient drag asks: whether the building has its
 * workers, whether its queue has room, and how a piece is begun, paid for or refused.
 */
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>An ingredient in the window of a workshop.</summary>
public sealed class ComposeDragDropItem : IngredientDragItem
{
    private static readonly Vector3 gold_cost_place = new(40, -100, 0);

    private ItemComposeView View => (ItemComposeView)Window;

    protected override IngredientDragItem[] Slots => View.recipe.dragDropItems;

    protected override bool IsStaffed(BaseGameObjectData building) => WorkerDataManager.Instance.IsStaffed(building);

    protected override bool HasRoom(BaseGameObjectData building) => ComposeDataManager.Instance.GetOccupied(building.id) < ComposeDataManager.Instance.GetCapacity(building);

    protected override void Begin(BaseGameObjectData building, ItemComposeConfig recipe, List<(int Item, int Count)> cost)
    {
        // The flight picks its place from the number of occupied ones, so it has to start before
        // the request can change that number.
        ItemComposeView.s_ShowEffect();
        ComposeDataManager.Instance.RequestCompose(building.id, recipe.id, cost.ConvertAll(static it => Spend(it.Item, it.Count)));
    }

    protected override void Refuse(ComposeObstacle obstacle, int unlock)
    {
        base.Refuse(obstacle, unlock);
        if (obstacle == ComposeObstacle.Room) View.queue.BtnAddQueueAction();
    }

    private static PendingChange Spend(int item, int count)
    {
        // Gold is kept with the player and everything else in the bag. Both take a negative
        // change: 3 pieces are passed as -3.
        if (item != ItemIds.Gold) return BagDataManager.Instance.UpdateBagCache(item, -count);
        UIItemAnimationManager.Instance.PlayGoldCostAnim(count, gold_cost_place);
        return PlayerDataManager.Instance.SetGoldCache(-count);
    }
}
