using QuayMeadow.Engine;

namespace QuayMeadow.ContentBuilder;

/// <summary>A kind of ground that lies on the turf.</summary>
/// <param name="Letters">How terrains draw it.</param>
/// <param name="Softness">How round its outline is, in cells.</param>
internal sealed record GroundCover(string Name, string Letters, string Picture, Colour Light, Colour Dark, float Softness = 0.3f)
{
    public static readonly GroundCover[] All =
    [
        new("mud", "m", "ground/sand", GroundColours.Hex("#d2b27c"), GroundColours.Hex("#b08f5c"), 0.4f),
        new("clay", "c", "ground/sand", GroundColours.Hex("#e6a877"), GroundColours.Hex("#cd8453"), 0.4f),
        new("rock", "r^", "ground/stone", GroundColours.Hex("#e9e3d4"), GroundColours.Hex("#cdc4b1"), 0.35f),
        new("quarry", "q#M", "ground/stone", GroundColours.Hex("#f0d09a"), GroundColours.Hex("#d9a468"), 0.4f),
        new("path", "=", "ground/sand", GroundColours.Hex("#f6e0a8"), GroundColours.Hex("#e5c682"), 0.24f),
        new("paving", "p", "ground/paving", GroundColours.Hex("#f1e6d2"), GroundColours.Hex("#d9c9ae"), 0.2f),
    ];
}
