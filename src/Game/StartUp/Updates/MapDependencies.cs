/*
 * Gathers bundle names into the set that the caller passes in, so results appear there and nothing
 * is returned. Placed objects, stories, tasks and actors each lead to a config row, and the Add
 * overloads take the bundle names out of it. Ids that something can turn into are followed
 * recursively through AddChange, which remembers in three sets where it has been, for the life of
 * the instance. AddMap should come last, since its final step takes out the bundles that ship with
 * the game.
 */
namespace QuayMeadow.Game;

/// <summary>Collects the bundles that a map needs: for all that stands there, and for all that this can turn into.</summary>
internal sealed class MapDependencies(HashSet<string> bundles)
{
    private const int PassingBuilding = 32, EnergyPot = 36, Field = 1, PlantMine = 26;

    /// <summary>These come with the game.</summary>
    private static readonly string[] exclude_asset_bundles = ["shader", "effect", "map_fog_bundle", "material", "map_sea"];

    /// <summary>
    /// Only AddChange fills these. A placed object is not recorded, so its row may be read again as
    /// a change; the set of bundles absorbs the repeat.
    /// </summary>
    private readonly HashSet<int> resources = [], buildings = [], chest_models = [];

    public void AddObjects(IEnumerable<BaseGameObjectData> objects)
    {
        foreach (var data in objects)
        {
            switch (data.type)
            {
                case OBJECT_TYPE.RESOURCE when MapResourceConfig.GetRow(data.resource_id) is { } row:
                    AddPairs(row.change_to_id, row.chest_model_id);
                    Add(row);
                    break;
                case OBJECT_TYPE.BUILD when MapBuildingConfig.GetRow(data.resource_id) is { } row:
                    AddChanges(row.change_to_id, row.chest_model_id);
                    Add(row);
                    break;
                case OBJECT_TYPE.CHEST when MapChestConfig.GetRow(data.chest_id) is { } row:
                    AddPairs(row.change_to_id, row.chest_model_id);
                    Add(MapChestModelConfig.GetRow(data.resource_id)?.res_name);
                    break;
                case OBJECT_TYPE.ACTOR:
                    AddActor(data.resource_id);
                    break;
            }
        }
    }

    /// <summary>
    /// Takes the building's own bundles only: what it can turn into is not followed, and
    /// exclude_asset_bundles stay in.
    /// </summary>
    public void AddBuilding(int id)
    {
        if (MapBuildingConfig.GetRow(id) is { } row) Add(row);
    }

    /// <summary>Its ground, its stories and tasks, and the persons that the player leads there.</summary>
    public void AddMap(int map_id, BundleManifest? manifest)
    {
        foreach (var story in StoryConfig.config.Values)
        {
            if (story.map_id != map_id) continue;
            AddChanges(story.change_to_id, story.chest_model_id);
            // Ids are separated by '|'; a part that is no number, such as the one an empty text
            // yields, is skipped.
            foreach (string actor in story.change_actor.Split('|'))
                if (int.TryParse(actor, out int id)) AddActor(id);
            foreach (int id in story.npc_ids) AddActor(id);
        }
        foreach (var task in TaskMainConfig.config.Values)
            if (task.map_id == map_id) AddChanges(task.change_to_id, task.chest_model_id);
        string ground = MapBgObj.BG_RESOURCE_PREFIX + map_id;
        bundles.Add(ground);
        bundles.UnionWith(manifest?.All(ground) ?? []);
        AddActor(MapConfig.GetRow(map_id)?.player_id ?? 0);
        // Works on the whole set, including names that the caller had put in before; a name added
        // after this would stay.
        bundles.ExceptWith(exclude_asset_bundles);
    }

    private void Add(MapResourceConfig row)
    {
        Add(row.res_name);
        Add(row.simple_res_name);
        foreach (var stage in row.time_res_name) Add(stage.b_name);
        foreach (var stage in row.time_simple_res_name) Add(stage.b_name);
    }

    private void Add(MapBuildingConfig row)
    {
        Add(row.res_name);
        Add(row.mirror_res_name);
        foreach (var stage in row.stage_res_name) Add(stage.Items);
        foreach (var model in row.plant_change_models) Add(model.Items);
        // With "gate" as first entry, "gate_1" is needed besides "gate".
        if (row.type == PassingBuilding && row.res_name is [var name, ..]) Add(name + "_1");
        // Every level's look is taken, as the row does not tell which one will be shown.
        if (row.type == EnergyPot)
            foreach (var level in EnergyPotLevelConfig.config.Values) Add(level.res_name);
        if (row.type is not (Field or PlantMine)) return;
        foreach (int crop in row.compose_item_id)
            foreach (var model in MapCropsModelConfig.GetRow(crop)?.res_name ?? []) Add(model.Items);
    }

    private void Add(IReadOnlyList<string>? model)
    {
        // Only a list of exactly two entries counts, and its first is the bundle; null, empty or
        // longer lists add nothing.
        if (model is [var bundle, _]) Add(bundle);
    }

    private void Add(string bundle)
    {
        if (bundle != "") bundles.Add(bundle);
    }

    /// <summary>
    /// The building table is asked only when the NPC table yields no res_name for the id.
    /// </summary>
    private void AddActor(int id) => Add(NPCConfig.GetRow(id)?.res_name ?? MapBuildingConfig.GetRow(id)?.res_name);

    /// <summary>Lists that do not fit together say nothing.</summary>
    private void AddPairs(int[] change_to_id, int[] chest_model_id)
    {
        if (change_to_id.Length == chest_model_id.Length) AddChanges(change_to_id, chest_model_id);
    }

    private void AddChanges(int[] change_to_id, int[] chest_model_id)
    {
        // The lists run in parallel, and a missing model reads as 0: ids [5, 0, 7] with models [3]
        // give (5, 3) and (7, 0), while id 0 is skipped.
        for (int i = 0; i < change_to_id.Length; i++)
            if (change_to_id[i] > 0) AddChange(change_to_id[i], chest_model_id.ElementAtOrDefault(i));
    }

    /// <summary>What something turns into may turn into something else, and back again.</summary>
    private void AddChange(int id, int chest_model)
    {
        if (MapBuildingConfig.GetRow(id) is { } building)
        {
            // Recorded before its changes are followed: with A to B to A, the second A returns
            // here instead of recursing without end.
            if (!buildings.Add(id)) return;
            Add(building);
            AddChanges(building.change_to_id, building.chest_model_id);
        }
        else if (MapResourceConfig.GetRow(id) is { } resource)
        {
            if (!resources.Add(id)) return;
            Add(resource);
            AddPairs(resource.change_to_id, resource.chest_model_id);
        }
        else if (MapChestConfig.GetRow(id) is { } chest && MapChestModelConfig.GetRow(chest_model) is { } model && chest_models.Add(chest_model))
        {
            Add(model.res_name);
            AddPairs(chest.change_to_id, chest.chest_model_id);
        }
    }
}
