/*
 * Goes through the compose_item_id of each building and looks its products up in ItemCompose and
 * MapCropsModel, as far as the type of the building demands it.
 */
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>Finds what a building offers and can never make, and crops that would grow unseen.</summary>
internal static class ProductChecks
{
    public static Step Step(Source[] sources)
    {
        Source[] read = [.. sources.Where(static it => it.IsIn("tables"))];
        return new Step("products", read, output =>
        {
            var (recipes, models) = (TableSource.Read<ItemComposeConfig>(read), TableSource.Read<MapCropsModelConfig>(read));
            foreach (var (line, row) in TableSource.Read<MapBuildingConfig>(read).Rows.Values)
            {
                var building = (MapBuildingConfig)row;
                bool isField = (BuildType)building.type is BuildType.Plant or BuildType.PlantMine;
                // A field needs a recipe and a model for each product, so a product in neither
                // table is told twice; animals and the other types named here need the recipe
                // alone, and what any other type lists passes.
                bool hasRecipes = isField || building.IsAnimal || (BuildType)building.type is BuildType.Compose or BuildType.PanFried or BuildType.Research;
                foreach (int product in building.compose_item_id)
                {
                    if (hasRecipes && !recipes.Rows.ContainsKey(product)) Tell($"there is no ItemCompose {product}");
                    if (isField && !models.Rows.ContainsKey(product)) Tell($"there is no MapCropsModel {product}");
                }

                void Tell(string mistake) => output.Problems.Add("content/tables/MapBuilding.json", line, $"compose_item_id: {mistake}");
            }
        });
    }
}
