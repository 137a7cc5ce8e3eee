namespace QuayMeadow.Game;

/// <summary>Marks where the plant stands in the model of a potting shed.</summary>
public sealed class BuildResearchNode : Component;
