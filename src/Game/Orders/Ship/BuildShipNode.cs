namespace QuayMeadow.Game;

/// <summary>Marks the ship in the model of the harbour.</summary>
public sealed class BuildShipNode : Component;
