namespace QuayMeadow.Game;

/// <summary>What the player is led to.</summary>
/// <param name="Id">the row, group or object that <paramref name="Type"/> says</param>
/// <param name="InFog">also under fog</param>
/// <param name="OtherMaps">resources of a group may be sought on other maps</param>
/// <param name="Goal">only what this goal asks to clear; -1 = any</param>
/// <param name="FogFirst">rather one under fog than a nearer one</param>
/// <param name="Unfinished">only buildings that are still being built</param>
public sealed record Destination(TaskGotoType Type, int Id, bool InFog = false, bool OtherMaps = false, int Goal = -1, bool FogFirst = false, bool Unfinished = false);
