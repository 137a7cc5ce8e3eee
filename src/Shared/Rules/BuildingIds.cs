namespace QuayMeadow.Shared;

/// <summary>The buildings that rules know by their row.</summary>
public static class BuildingIds
{
    public const int Windmill = 20003;
    public const int Cow = 20009;
    public const int Sheep = 20010;
    public const int Field = 20018;
    /// <summary>Laid down by hand; as an item it is <see cref="ItemIds.Popper"/>.</summary>
    public const int Popper = 20104;
    public const int Airship = 20128;
    public const int EnergyPot = 20800;
    public const int CurioCabinet = 21005;
    public const int CloverHouse = 21260;
    public const int FairStall = 24005;
    /// <summary>Shows what its owner has painted on an easel.</summary>
    public const int PaintedSign = 24008;
    public const int TreasureNook = 27004;
    public const int Academy = 29010;
}
