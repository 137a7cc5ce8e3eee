/*
 * Picks the bundle and asset name of a building's model from its table row, its state and the way
 * it is turned. Of asks one source after another and takes the first answer that is not null, so
 * the order of the chain is the precedence. Finished comes last and answers from the row's
 * ordinary names.
 */
namespace QuayMeadow.Game;

/// <summary>Which model shows a building: what it has grown into, how far it has come, and the way it stands.</summary>
internal static class BuildingModels
{
    /// <returns>bundle and asset</returns>
    public static string[] Of(BaseGameObjectData data)
    {
        // Without a row the answer is still a pair, of two empty names.
        if (MapBuildingConfig.GetRow(data.resource_id) is not { } row) return ["", ""];
        return PlantMineBuildGameObject.GrownModel(row, data.id)
            ?? (data.IsSimpleShow() ? Simple(row, data.rotate) : null)
            ?? (row.HasStages ? Stage(row, data.status) : null)
            ?? (row.type == (int)BuildType.MakeSnowman ? Stage(row, MapBuildingManager.Instance.GetGlobalResourceStatus(data.id)) : null)
            ?? (row.type == (int)BuildType.Praise ? HomeLikeAppearanceDataManager.Instance.ModelOf(data.rotate) : null)
            ?? (row.type == (int)BuildType.EnergyPot ? Level(EnergyPotDataManager.Instance.GetCurrentBuildLevel()) : null)
            ?? Finished(row, data);
    }

    private static string[]? Simple(MapBuildingConfig row, OBJ_ROTATE rotate)
    {
        // LEFT without a full pair falls through to the mirrored names; null passes the choice on.
        if (rotate == OBJ_ROTATE.LEFT && row.simple_res_name.Count == 2) return [.. row.simple_res_name];
        return row.simple_mirror_res_name.Count == 2 ? [.. row.simple_mirror_res_name] : null;
    }

    /// <summary>
    /// Stages count from 1: stage 1 reads entry 0, while stage 0 asks for entry -1, gets null and
    /// leaves the choice to later sources.
    /// </summary>
    private static string[]? Stage(MapBuildingConfig row, int stage) => row.stage_res_name.ElementAtOrDefault(stage - 1)?.Items is [var bundle, var asset] ? [bundle, asset] : null;

    private static string[]? Level(int level) => level > 1 && EnergyPotLevelConfig.GetRow(level) is { } row ? [.. row.res_name] : null;

    /// <summary>An animal that has given all it had is a chest of its kind.</summary>
    private static string[] Finished(MapBuildingConfig row, BaseGameObjectData data)
    {
        var model = data.rotate == OBJ_ROTATE.RIGHT && row.mirror_res_name.Count == 2 ? row.mirror_res_name : row.res_name;
        string end = AnimalDataManager.Instance.GetAnimalData(data.id)?.IsGoldChest() == true ? "_gold" : "";
        // The ending goes on both names, bundle and asset alike.
        return [.. model.Select(it => it + end)];
    }
}
