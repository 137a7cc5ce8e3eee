using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>What building and decorating have in common: goods leave the bag, dust flies, and the end is a small feast.</summary>
internal static class BuildingWork
{
    private const string Effects = "place_building";
    private const float FeastSeconds = 3.5f;

    public static Vector3 PlaceOf(BaseGameObjectData building) => building.mBaseGameObject?.GetBaseWorldPos() ?? default;

    /// <summary>The goods of a step are gone until the server has answered.</summary>
    public static PendingChange[] Spend(MapBuildingCostConfig cost) =>
        [.. cost.cost_ids.Zip(cost.cost_nums, static (item, count) => BagDataManager.Instance.UpdateBagCache(item, -count))];

    /// <summary>Hides the moment in which the picture changes.</summary>
    public static void RaiseDust(Vector3 place) => MapEffect.Play(Effects, Effects, place);

    /// <param name="place">where somebody has worked</param>
    /// <param name="finished">nothing is left to do there</param>
    public static void Celebrate(Vector3 place, bool finished)
    {
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.build_building);
        if (!finished) return;
        MapEffect.Play(Effects, "completedbuilding", place);
        InTurn.Instance.LetSee(FeastSeconds);
    }
}
