namespace QuayMeadow.Game;

/// <summary>A shop that keeps its doors shut: a plain building, with a class that patches can open.</summary>
[Building(BuildType.MysteryShop)]
public sealed class MysteryShopGameObject : BuildGameObject;
