/*
 * Paints the whole ground while it is constructed. The letters of the drawing first become soft
 * shapes, whose depth runs smoothly from outside to inside; then each paint method fills a shape,
 * traces its outline and lays bands along it for walls, shade and soft edges. Sheets are added
 * from the lowest to the highest, and GroundBuilder writes Layers in that order. Land and Turf are
 * also read by GroundLitter, so changing a shape moves the litter too.
 */
using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>Turns a drawn terrain into the sheets that lie on each other: shallows, beach, turf, and what covers the turf.</summary>
internal sealed class GroundPainter
{
    /// <summary>
    /// The depth at which a shape ends. Filling and tracing must use the same level, or the bands
    /// would part from the edge of the sheet.
    /// </summary>
    private const float Outline = 0.5f;
    /// <summary>Water that one wades through: it looks as the sea does beside a beach.</summary>
    private const char Ford = '-';
    /// <summary>How far edges fade out, in cells: about a pixel.</summary>
    private const float Fade = 0.022f;

    private readonly Drawing terrain;
    private readonly GroundColours colours;
    private readonly Cell map;
    private readonly SoftShape land, turf, meadow, wood;

    public GroundPainter(Drawing terrain, GroundColours colours)
    {
        (this.terrain, this.colours, map) = (terrain, colours, new Cell(terrain.Width, terrain.Height));
        // All four shapes must exist before the first paint method runs, since the colour
        // functions read them.
        land = new SoftShape(map, cell => !IsWater(cell), 0.5f, 0.2f);
        turf = new SoftShape(map, IsTurf, 0.5f, 0.24f);
        meadow = new SoftShape(map, cell => terrain[cell] == ',', 0.9f);
        wood = new SoftShape(map, cell => terrain[cell] == ':', 0.9f);
        PaintSea();
        PaintBeach();
        PaintTurf();
        // Covers whose letters do not occur get no sheet. The others follow the order of
        // GroundCover.All, so a later one lies on an earlier one.
        foreach (var cover in GroundCover.All.Where(cover => terrain.Cells.Any(cell => cover.Letters.Contains(terrain[cell])))) Paint(cover);
    }

    public List<GroundLayer> Layers { get; } = [];

    /// <summary>Around each island, in cells.</summary>
    public List<Vector2[]> Shores => field ??= Outlines.Trace(land, Outline);

    public SoftShape Land => land;
    public SoftShape Turf => turf;

    /// <summary>
    /// Planks count as water, so the shore runs on beneath a jetty.
    /// </summary>
    private bool IsWater(Cell cell) => terrain[cell] is '~' or 'w' or Ford or 'b' or ' ';

    /// <summary>Paths, rock and the like lie on grass, unless there is more sand around.</summary>
    private bool IsTurf(Cell cell)
    {
        if (terrain[cell] is '.' or ',' or ':') return true;
        if (IsWater(cell) || terrain[cell] == 's') return false;
        // Counts the 7 by 7 cells around this one, from (-3, -3) to (3, 3): grass adds one, sand
        // and open sea take one away, other letters do nothing. A tie gives sand, so a path
        // between equal parts of both does not lie on turf.
        int more = 0;
        for (int i = 0; i < 49; i++)
            more += terrain[cell + new Cell(i % 7 - 3, i / 7 - 3)] switch { '.' or ',' or ':' => 1, 's' or '~' => -1, _ => 0 };
        return more > 0;
    }

    private GroundLayer Add(string name, string? picture = null)
    {
        var layer = new GroundLayer(name, picture);
        Layers.Add(layer);
        return layer;
    }

    private void PaintSea()
    {
        // Much softer than the land, so it reaches out past the shore; fords count as inside and
        // get the full colour of shallows.
        var near = new SoftShape(map, cell => !IsWater(cell) || terrain[cell] == Ford, 1.7f);
        var shallows = Add("shallows");
        // Opacity reaches its full 0.85 at depth 0.5; at 0.1 it is about 0.23. A level this low
        // also makes Fill leave out the overlap of squares, which would show in a translucent
        // sheet.
        shallows.Fill(near, 0.01f, place => colours.Shallows.WithAlpha(MathF.Pow(Math.Min(1, near.At(place) * 2), 0.8f) * 0.85f), land);
        // Both lines take their gaps from hills, with the name's length as salt so that the gaps
        // differ. Foam vanishes only where hills are below about 0.03, while swell needs more than
        // 0.34 to show and 0.66 for its full strength.
        foreach (var (name, away, width, strength) in (ReadOnlySpan<(string, float, float, float)>)[("foam", 0.1f, 0.22f, 0.95f), ("swell", 0.62f, 0.1f, 0.55f)])
        {
            var foam = Add(name);
            foreach (var line in Shores)
            {
                // Foam starts 0.12 cells inside the shore, where the sand painted later covers it;
                // the second band fades the outer edge.
                foam.Band(line, away - width, away, (place, _) => (Foam(place, strength), Foam(place, strength)), (0.2f, 0.2f));
                foam.Band(line, away, away + 0.05f, (place, _) => (Foam(place, strength), Foam(place, 0)), (0.2f, 0.2f));
            }

            // the line breaks here and there
            Colour Foam(Vector2 place, float alpha) => colours.Foam.WithAlpha(alpha * Math.Clamp(Chance.Hills(place, 1.6f, name.Length) * 3.2f - (name == "foam" ? 0.1f : 1.1f), 0, 1));
        }
    }

    private void PaintBeach()
    {
        Wall(Add("bank"), Shores, 0.2f, colours.Bank);
        var sand = Add("sand", "ground/sand");
        // Sand is wet up to a land depth of 0.95, so from 0.97 on only the slow hills change its
        // colour and one square a cell is enough.
        sand.Fill(land, Outline, Sand, turf, plain: 0.97f);
        Soften(sand, Shores, Sand);
        var edge = Add("beach");
        foreach (var line in Shores)
            edge.Band(line, -0.07f, 0, (_, outside) => (Colour.White.WithAlpha(0), Colour.White.WithAlpha(outside.Y < 0.3f ? 0.75f : 0)));
    }

    private void PaintTurf()
    {
        var rims = Outlines.Trace(turf, Outline);
        var below = Add("turf");
        // The shade is strongest below the turf: 0.32 where the edge faces straight down the
        // screen, 0.12 where it faces up.
        foreach (var line in rims)
            below.Band(line, 0, 0.35f, (_, outside) => (colours.Shade.WithAlpha(0.12f + 0.2f * Math.Clamp(0.3f - outside.Y, 0, 1)), colours.Shade.WithAlpha(0)), (0.04f, 0.04f));
        Wall(below, rims, 0.085f, colours.TurfSide);
        var grass = Add("grass", "ground/grass");
        grass.Fill(turf, Outline, Grass);
        Soften(grass, rims, Grass);
        var rim = Add("rim");
        foreach (var line in rims)
            rim.Band(line, -0.22f, 0, (_, _) => (colours.TurfRim.WithAlpha(0), colours.TurfRim.WithAlpha(0.65f)));
    }

    private void Paint(GroundCover cover)
    {
        var shape = new SoftShape(map, cell => cover.Letters.Contains(terrain[cell]), cover.Softness, 0.2f);
        var lines = Outlines.Trace(shape, Outline);
        var top = Add(cover.Name, cover.Picture);
        top.Fill(shape, Outline, Tint);
        Soften(top, lines, Tint);
        var edge = Add(cover.Name + " edge");
        // it lies a little lower than the grass: shade below the upper rim, light on the lower one
        foreach (var line in lines)
        {
            edge.Band(line, -0.2f, 0, (_, outside) => (cover.Dark.WithAlpha(0), cover.Dark.WithAlpha(Math.Clamp(outside.Y + 0.25f, 0, 1) * 0.6f)));
            // Scaled by the turf's depth, so a cover that lies on sand gets no grassy rim of
            // light.
            edge.Band(line, 0, 0.12f, (place, outside) => (colours.TurfRim.WithAlpha(Math.Clamp(0.3f - outside.Y, 0, 1) * 0.6f * turf.At(place)), colours.TurfRim.WithAlpha(0)));
        }

        Colour Tint(Vector2 place) => Colour.Lerp(cover.Dark, cover.Light, 0.35f + 0.65f * Chance.Hills(place, 2.6f, 7));
    }

    /// <summary>What is seen of the edge of a sheet that lies higher than the next; light comes from the upper left.</summary>
    private static void Wall(GroundLayer layer, List<Vector2[]> lines, float height, (Colour Light, Colour Dark) colour)
    {
        foreach (var line in lines)
        {
            // Both edges lie on the line itself; the strip gets its height from the drop alone.
            // The second band lets its foot fade out.
            layer.Band(line, 0, 0, (_, outside) => (Lit(outside, 0), Lit(outside, 0.5f)), (0, height));
            layer.Band(line, 0, 0, (_, outside) => (Lit(outside, 0.5f), Lit(outside, 0.5f).WithAlpha(0)), (height, height + Fade));
        }

        Colour Lit(Vector2 outside, float deep)
        {
            // An edge facing left takes the light colour, one facing right is 0.85 of the way to
            // the dark one.
            var lit = Colour.Lerp(colour.Light, colour.Dark, Math.Clamp(0.35f + outside.X * 0.5f, 0, 1));
            // Edges that face up the screen hide their wall, so they become transparent, and Band
            // skips stretches without any opacity.
            return Colour.Lerp(lit, colour.Dark, deep).WithAlpha(outside.Y < 0.05f ? 1 : 0);
        }
    }

    private static void Soften(GroundLayer layer, List<Vector2[]> lines, Func<Vector2, Colour> colour)
    {
        // Fill stops hard at the outline; this thin band carries the same colour outwards to
        // nothing.
        foreach (var line in lines) layer.Band(line, 0, Fade, (place, _) => (colour(place), colour(place).WithAlpha(0)));
    }

    private Colour Sand(Vector2 place)
    {
        // At the shore, where depth is 0.5, this gives 0.9, which mixes in 0.54 of the wet colour.
        float wet = Math.Clamp(1.9f - 2 * land.At(place), 0, 1);
        return Colour.Lerp(Colour.Lerp(colours.Sand.Dark, colours.Sand.Light, Chance.Hills(place, 3.5f, 3)), colours.WetSand, wet * 0.6f);
    }

    private Colour Grass(Vector2 place)
    {
        // The weights add up to 1, so the sum stays a valid share. The same hills serve grass,
        // meadow and wood, so light and dark patches run on across their borders; wood is blended
        // last and prevails where it meets meadow.
        float hills = 0.65f * Chance.Hills(place, 6.5f, 4) + 0.35f * Chance.Hills(place, 2.4f, 5);
        var green = Colour.Lerp(colours.Grass.Dark, colours.Grass.Light, hills);
        green = Colour.Lerp(green, Colour.Lerp(colours.Meadow.Dark, colours.Meadow.Light, hills), meadow.At(place));
        return Colour.Lerp(green, Colour.Lerp(colours.Wood.Dark, colours.Wood.Light, hills), wood.At(place));
    }
}
