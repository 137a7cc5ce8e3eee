namespace QuayMeadow.Game;

/// <summary>Marks where the plants stand in the model of a field.</summary>
public sealed class PlantCropsNode : Component;
