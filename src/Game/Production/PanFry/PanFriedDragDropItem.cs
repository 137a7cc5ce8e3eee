/*
 * Fits the shared dragging of ingredients to the pan's window and starts the cooking through
 * PanFriedDataManager.
 */
namespace QuayMeadow.Game;

/// <summary>An ingredient in the window of a pan.</summary>
public sealed class PanFriedDragDropItem : IngredientDragItem
{
    protected override IngredientDragItem[] Slots => ((PanFriedView)Window).dragDropItems;

    /// <summary>
    /// The cost must name each item once, as ToDictionary throws on a repeated key.
    /// </summary>
    protected override void Begin(BaseGameObjectData building, ItemComposeConfig recipe, List<(int Item, int Count)> cost) =>
        PanFriedDataManager.Instance.RequestCook(building.id, recipe.id, cost.ToDictionary(static it => it.Item, static it => it.Count));
}
