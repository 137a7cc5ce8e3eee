using QuayMeadow.Engine;

namespace QuayMeadow.ContentBuilder;

/// <summary>Puts the drawings of one folder into its bundle: small ones share textures, large ones have their own.</summary>
internal static class Atlas
{
    /// <summary>From this size on a picture fills a good part of the screen, and sharing a texture saves nothing.</summary>
    private const int largeArea = 1024 * 1024;

    /// <param name="bundle">takes them</param>
    /// <param name="drawings">all of the folder</param>
    /// <param name="fewSeen">whether only some of them are seen at a time, as the icons of a window are</param>
    /// <param name="problems">takes what is wrong</param>
    public static void Add(BundleWriter bundle, IReadOnlyList<Source> drawings, bool fewSeen, Problems problems)
    {
        var pictures = drawings.InParallel(it => Picture.Read(it, problems)).OfType<Picture>().ToList();
        foreach (var twin in drawings.GroupBy(it => it.Name).SelectMany(it => it.Skip(1)))
            problems.Add(twin.Label, 0, $"the folder has another picture {twin.Name}");
        var list = new BundlePictureList();
        foreach (var picture in pictures.Where(it => StandsAlone(it, fewSeen)))
        {
            PixelWork.SpreadColour(picture.Pixels, picture.Width, picture.Height, AtlasPage.Rim);
            AddTexture(picture.Name, picture.Width, picture.Height, [(picture, 0, 0)], rim: 0, picture.Repeat);
        }
        var pages = AtlasPage.Arrange(pictures.Where(it => !StandsAlone(it, fewSeen)).ToList().InParallel(it => it.Trimmed()), fewSeen);
        foreach (var page in pages) AddTexture("#" + pages.IndexOf(page), page.Width, page.Height, page.Places, AtlasPage.Rim, repeat: false);
        list.Sprites.Sort((a, b) => string.CompareOrdinal(a.Name, b.Name));
        using var memory = new MemoryStream();
        list.Write(memory);
        bundle.Add("pictures", "list", memory.ToArray());

        void AddTexture(string name, int width, int height, List<(Picture Picture, int X, int Y)> places, int rim, bool repeat)
        {
            var pixels = new byte[width * height * 4];
            foreach (var (picture, x, y) in places)
            {
                PixelWork.Paste(pixels, width, picture.Pixels, picture.Width, picture.Height, x, y, rim);
                list.Sprites.Add(new(picture.Name, list.Textures.Count, x, y, picture.Width, picture.Height,
                    picture.Size, picture.Offset, picture.Pivot, picture.Slice, picture.Scale,
                    SilhouetteTracer.Trace(picture.Pixels, picture.Width, picture.Height)));
            }
            bool seenFromAfar = rim > 0;
            list.Textures.Add(new(name, width, height, seenFromAfar, repeat));
            bundle.Add("texture", name, seenFromAfar ? PixelWork.WithSmallerCopies(pixels, width, height) : pixels);
        }
    }

    private static bool StandsAlone(Picture picture, bool fewSeen) =>
        picture.Repeat || picture.Width * picture.Height >= largeArea || Math.Max(picture.Width, picture.Height) > AtlasPage.LimitFor(fewSeen) - 2 * AtlasPage.Rim;
}
