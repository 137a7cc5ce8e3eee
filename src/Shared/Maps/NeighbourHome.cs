using Player;

namespace QuayMeadow.Shared;

/// <summary>A neighbour's island in one of its ages: how it differs from the map that all home islands share.</summary>
/// <param name="Things">What the neighbour has put there.</param>
/// <param name="Crops">What is grown on which field. When it is ripe depends on the clock.</param>
/// <param name="Gone">The things of the map that are no longer there.</param>
/// <param name="Fog">A byte for each tile.</param>
public sealed record NeighbourHome(MapItem[] Things, CropData[] Crops, int[] Gone, byte[] Fog)
{
    /// <summary>How often an island is another one while its owner grows up.</summary>
    public const int Ages = 3;

    /// <summary>Above all things of map files, and apart from what servers put there.</summary>
    public const int FirstId = 500_000;

    /// <param name="userId">whose island</param>
    /// <param name="age">from 1 on</param>
    public static string FileOf(int userId, int age) => $"Neighbours/{userId}_{age}";
}
