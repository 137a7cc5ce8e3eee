namespace QuayMeadow.Game;

/// <summary>Explains the stars of a special set.</summary>
public sealed class SpecialStarTipsView : LayoutBase
{
}
