namespace QuayMeadow.ContentBuilder;

/// <summary>Where pictures lie on one texture. They keep a distance that smaller copies of the texture do not bridge.</summary>
internal sealed class AtlasPage
{
    /// <summary>Widest and highest page.</summary>
    public const int Limit = 2048;
    /// <summary>The same for pictures of which only a few are seen at a time: each brings its whole page into memory.</summary>
    private const int smallLimit = 1024;
    /// <summary>Half of the distance between two pictures; filled with the pictures' own edge.</summary>
    public const int Rim = 4;
    /// <summary>Pictures start and end on this raster, so that the third smaller copy still keeps them apart.</summary>
    private const int raster = 8;

    private readonly int[] used;    // height taken in each column of the raster

    private AtlasPage(int width, int height)
    {
        Width = width;
        Height = height;
        used = new int[width / raster];
    }

    public int Width { get; }
    public int Height { get; private set; }
    public List<(Picture Picture, int X, int Y)> Places { get; } = [];

    /// <summary>What is larger with its rim never fits.</summary>
    public static int LimitFor(bool fewSeen) => fewSeen ? smallLimit : Limit;

    /// <summary>The fewest and smallest pages that hold all pictures.</summary>
    /// <param name="pictures">in any order</param>
    /// <param name="fewSeen">small pages, and on each what has similar names: so a tab of the storehouse needs one or two</param>
    public static List<AtlasPage> Arrange(IEnumerable<Picture> pictures, bool fewSeen)
    {
        int limit = LimitFor(fewSeen);
        var left = pictures.OrderByDescending(it => fewSeen ? 0 : it.Height).ThenByDescending(it => fewSeen ? 0 : it.Width).ThenBy(it => it.Name, StringComparer.Ordinal).ToList();
        var pages = new List<AtlasPage>();
        while (left.Count > 0)
        {
            var page = Smallest(left, limit);
            left.RemoveAll(page.Places.Select(it => it.Picture).ToHashSet().Contains);
            page.Height = Math.Min(page.Height, page.used.Max() * raster);
            pages.Add(page);
        }
        return pages;
    }

    private static AtlasPage Smallest(List<Picture> pictures, int limit)
    {
        long area = pictures.Sum(it => (long)Cells(it.Width) * Cells(it.Height) * raster * raster);
        for (int width = 64, height = 64; ; )
        {
            var page = new AtlasPage(width, height);
            bool last = width == limit && height == limit;
            if (last || (long)width * height >= area)
            {
                int placed = pictures.Count(page.Place);
                if (last || placed == pictures.Count) return page;
            }
            if (width == height) width *= 2;
            else height *= 2;
        }
    }

    /// <summary>Puts the picture where it lies lowest.</summary>
    private bool Place(Picture picture)
    {
        int width = Cells(picture.Width), height = Cells(picture.Height), best = -1, lowest = Height / raster - height + 1;
        for (int x = 0; x + width <= used.Length; x++)
        {
            int y = 0;
            foreach (int taken in used.AsSpan(x, width)) y = Math.Max(y, taken);
            if (y < lowest) (best, lowest) = (x, y);
        }
        if (best < 0) return false;
        used.AsSpan(best, width).Fill(lowest + height);
        Places.Add((picture, best * raster + Rim, lowest * raster + Rim));
        return true;
    }

    private static int Cells(int length) => (length + 2 * Rim + raster - 1) / raster;
}
