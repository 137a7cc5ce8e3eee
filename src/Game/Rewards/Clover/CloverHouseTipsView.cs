namespace QuayMeadow.Game;

/// <summary>Where clovers come from, and what they are good for.</summary>
public sealed class CloverHouseTipsView : LayoutBase
{
}
