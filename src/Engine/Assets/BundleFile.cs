using System.IO.Compression;

namespace QuayMeadow.Engine;

/// <summary>
/// The bytes of a bundle. A small one is kept in memory, as there are hundreds of them; from a large one only what is asked for is
/// read, and an update may replace it meanwhile.
/// </summary>
internal sealed class BundleFile(string path)
{
    private const int Small = 1 << 16;
    private readonly byte[]? bytes = new FileInfo(path).Length <= Small ? File.ReadAllBytes(path) : null;

    /// <summary>An archive serves one thread: who reads on another one opens it once more.</summary>
    public ZipArchive Open() =>
        new(bytes != null ? new MemoryStream(bytes) : new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete));

    /// <summary>One entry, on any thread; null when there is none.</summary>
    public Stream? Open(string entry)
    {
        var zip = Open();
        if (zip.GetEntry(entry)?.Open() is { } stream) return new Entry(zip, stream);
        zip.Dispose();
        return null;
    }

    /// <summary>Closes the file behind it too.</summary>
    private sealed class Entry(ZipArchive zip, Stream inner) : Stream
    {
        public override bool CanRead => true;
        public override bool CanSeek => false;
        public override bool CanWrite => false;
        public override long Length => inner.Length;
        public override long Position { get => inner.Position; set => throw new NotSupportedException(); }

        public override int Read(byte[] buffer, int offset, int count) => inner.Read(buffer, offset, count);
        public override int Read(Span<byte> buffer) => inner.Read(buffer);
        public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();
        public override void SetLength(long value) => throw new NotSupportedException();
        public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();
        public override void Flush() { }

        protected override void Dispose(bool disposing)
        {
            if (disposing)
            {
                inner.Dispose();
                zip.Dispose();
            }
            base.Dispose(disposing);
        }
    }
}
