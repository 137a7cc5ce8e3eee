using System.IO.Compression;
using System.Text;

namespace QuayMeadow.ContentBuilder;

/// <summary>Collects the assets of one bundle. The same assets always give the same bytes, because players fetch what has changed.</summary>
internal sealed class BundleWriter
{
    private readonly SortedDictionary<string, byte[]> entries = new(StringComparer.Ordinal);

    /// <summary>False when the bundle has an asset of this kind and name already.</summary>
    public bool Add(string kind, string name, byte[] bytes) => entries.TryAdd($"{kind}/{name}", bytes);

    public bool Add(string kind, string name, string text) => Add(kind, name, Encoding.UTF8.GetBytes(text));

    public byte[] ToZip()
    {
        using var memory = new MemoryStream();
        using (var zip = new ZipArchive(memory, ZipArchiveMode.Create))
        {
            foreach (var (name, bytes) in entries)
            {
                // sounds hardly shrink, and music is unpacked within a frame
                var entry = zip.CreateEntry(name, name.StartsWith("sound/") ? CompressionLevel.NoCompression : CompressionLevel.Optimal);
                entry.LastWriteTime = new DateTimeOffset(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);
                entry.ExternalAttributes = 0;
                using var stream = entry.Open();
                stream.Write(bytes);
            }
        }
        return memory.ToArray();
    }
}
