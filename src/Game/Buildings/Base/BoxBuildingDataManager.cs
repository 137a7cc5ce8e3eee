using Player;

namespace QuayMeadow.Game;

/// <summary>Buildings that gave something when they were first tapped, by map.</summary>
public sealed class BoxBuildingDataManager : SessionSingleton<BoxBuildingDataManager>
{
    private readonly Dictionary<int, List<int>> d_claimed_info = [];

    /// <summary>It always speaks of the map that the player is on.</summary>
    [Reply("box_building_claimed", order: 1)]
    public void RpBoxClaimedInfo(BoxBuildingClaimed data) => d_claimed_info[MapManager.Instance.CurMapId] = [.. data.ItemIdLists ?? []];

    /// <param name="id">of the building, on the current map</param>
    public bool IsClaimed(int id) => d_claimed_info.GetValueOrDefault(MapManager.Instance.CurMapId)?.Contains(id) == true;

    public void RequestClaim(int id, Action whenAnswered) => NetworkManager.Instance.Request(
        "claim_box_building", new() { { "map_id", MapManager.Instance.CurMapId }, { "item_id", id } }, whenAnswered, whenAnswered);
}
