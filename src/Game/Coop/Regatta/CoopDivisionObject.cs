/*
 * Puts the icon of the division's config row on the sprite; without a row the old crest stays.
 */
namespace QuayMeadow.Game;

/// <summary>A division's crest on the map.</summary>
public sealed class CoopDivisionObject : Component
{
    private SpriteRenderer Crest => field ??= Node.Get<SpriteRenderer>()!;

    public void SetData(int division)
    {
        if (CoopRankDistributionConfig.GetRow(division) is { } row) Crest.SetSprite(DivisionLook.Crests, row.icon);
    }
}
