/*
 * Each call opens, copies and closes its own streams: the file methods work from path to path, the
 * byte methods hold input and output whole in memory.
 */
using System.IO.Compression;

namespace QuayMeadow.Game;

/// <summary>Zip archives of one file, and compressed bytes.</summary>
[Unpatchable]
public static class GZIPWrapper
{
    public static void ZipFile(string filePathToZip, string zipedFilePath, int compressionLevel)
    {
        using var file = File.OpenRead(filePathToZip);
        using var zip = new ZipArchive(File.Create(zipedFilePath), ZipArchiveMode.Create);
        // Disposal runs backwards: the entry has to end before the archive, which completes its
        // directory when it closes.
        using var entry = zip.CreateEntry(Path.GetFileName(filePathToZip), Level(compressionLevel)).Open();
        file.CopyTo(entry);
    }

    public static void UnzipFile(string filePathToUnzip, string unzipedFilePath)
    {
        using var zip = new ZipArchive(File.OpenRead(filePathToUnzip), ZipArchiveMode.Read);
        using var entry = zip.Entries[0].Open();
        // Created only once the first entry is open, so an unreadable or empty archive leaves an
        // existing target untouched.
        using var file = File.Create(unzipedFilePath);
        entry.CopyTo(file);
    }

    public static byte[] ZipBytes(byte[] input, int compressLevel)
    {
        var output = new MemoryStream(input.Length);
        // Closed before the bytes are taken, since the end of the data and its checksum are
        // written on disposal.
        using (var zlib = new ZLibStream(output, new ZLibCompressionOptions { CompressionLevel = compressLevel })) zlib.Write(input);
        return output.ToArray();
    }

    public static byte[] UnzipBytes(byte[] input) => ReadAll(new ZLibStream(new MemoryStream(input), CompressionMode.Decompress));

    public static byte[] UnzipBytesWithoutHeader(byte[] input) => ReadAll(new DeflateStream(new MemoryStream(input), CompressionMode.Decompress));

    private static byte[] ReadAll(Stream stream)
    {
        using (stream)
        {
            var output = new MemoryStream();
            stream.CopyTo(output);
            return output.ToArray();
        }
    }

    /// <summary>
    /// Sorts numbers into the named levels: 3 gives Fastest, 4 Optimal, 9 SmallestSize, and a
    /// negative one Fastest too.
    /// </summary>
    private static CompressionLevel Level(int level) => level switch
    {
        0 => CompressionLevel.NoCompression,
        < 4 => CompressionLevel.Fastest,
        < 9 => CompressionLevel.Optimal,
        _ => CompressionLevel.SmallestSize,
    };
}
