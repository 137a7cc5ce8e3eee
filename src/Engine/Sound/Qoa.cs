using System.Buffers.Binary;

namespace QuayMeadow.Engine;

/// <summary>
/// The "quite okay audio" format: a fifth of the size of plain samples, and so cheap to read that a clip is decoded
/// while it plays. A file is a head and frames; a frame holds the predictors and up to 256 slices a channel, a slice
/// 20 samples in 64 bits.
/// </summary>
public static class Qoa
{
    internal const int SliceLength = 20;
    internal const int SlicesInFrame = 256;
    internal const int FileHead = 8;
    internal const int FrameHead = 8;
    internal const int PredictorSize = 16;

    private const uint magic = 0x716f6166;    // "qoaf"

    /// <summary>What a slice of the given scale means by each of its eight codes.</summary>
    internal static readonly int[][] Residuals = [.. Enumerable.Range(0, 16).Select(scale =>
        new[] { 0.75, -0.75, 2.5, -2.5, 4.5, -4.5, 7, -7 }
            .Select(step => (int)Math.Round(step * Math.Round(Math.Pow(scale + 1, 2.75)), MidpointRounding.AwayFromZero))
            .ToArray())];

    /// <param name="samples">Interleaved, if there are two channels.</param>
    public static byte[] Encode(ReadOnlySpan<short> samples, int channels, int rate)
    {
        var length = samples.Length / channels;
        var file = new byte[FileSize(length, channels)];
        BinaryPrimitives.WriteUInt32BigEndian(file, magic);
        BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(4), length);

        var predictors = new Predictor[channels];
        Array.Fill(predictors, Predictor.Fresh);
        var rest = file.AsSpan(FileHead);
        for (var start = 0; start < length; start += SliceLength)
        {
            if (start % (SliceLength * SlicesInFrame) == 0)
                rest = rest[WriteFrameHead(rest, predictors, rate, length - start)..];
            for (var channel = 0; channel < channels; channel++, rest = rest[8..])
                BinaryPrimitives.WriteUInt64BigEndian(rest,
                    BestSlice(samples[(start * channels + channel)..], channels, Math.Min(SliceLength, length - start), ref predictors[channel]));
        }
        return file;
    }

    /// <summary>Reads the head. The rest of a file that passes can be decoded without looking out for its end.</summary>
    /// <exception cref="InvalidDataException">The bytes are no such file, or not the whole of it.</exception>
    internal static (int Length, int Channels, int Rate) ReadHead(ReadOnlySpan<byte> file)
    {
        if (file.Length < FileHead + FrameHead || BinaryPrimitives.ReadUInt32BigEndian(file) != magic)
            throw new InvalidDataException("not a QOA file");
        var length = BinaryPrimitives.ReadInt32BigEndian(file[4..]);
        var head = BinaryPrimitives.ReadInt32BigEndian(file[FileHead..]);
        var (channels, rate) = (head >> 24, head & 0xffffff);
        if (length <= 0 || channels is not (1 or 2) || file.Length != FileSize(length, channels))
            throw new InvalidDataException("a QOA file that is cut off or of an unknown kind");
        return (length, channels, rate);
    }

    private static long FileSize(int length, int channels)
    {
        long slices = (length + SliceLength - 1) / SliceLength;
        var frames = (slices + SlicesInFrame - 1) / SlicesInFrame;
        return FileHead + frames * (FrameHead + channels * PredictorSize) + slices * channels * 8;
    }

    private static int WriteFrameHead(Span<byte> target, Predictor[] predictors, int rate, int samplesLeft)
    {
        var samples = Math.Min(samplesLeft, SliceLength * SlicesInFrame);
        var slices = (samples + SliceLength - 1) / SliceLength;
        var size = FrameHead + predictors.Length * PredictorSize;
        BinaryPrimitives.WriteInt32BigEndian(target, predictors.Length << 24 | rate);
        BinaryPrimitives.WriteUInt16BigEndian(target[4..], (ushort)samples);
        BinaryPrimitives.WriteUInt16BigEndian(target[6..], (ushort)(size + slices * predictors.Length * 8));
        for (var i = 0; i < predictors.Length; i++)
            predictors[i].Write(target[(FrameHead + i * PredictorSize)..]);
        return size;
    }

    /// <summary>Tries all 16 scales and keeps the one that comes closest to the samples.</summary>
    private static ulong BestSlice(ReadOnlySpan<short> samples, int stride, int count, ref Predictor predictor)
    {
        var (best, bestError, bestPredictor) = (0ul, long.MaxValue, predictor);
        for (var scale = 0; scale < 16; scale++)
        {
            var trial = predictor;
            var slice = (ulong)scale;
            long error = 0;
            for (var i = 0; i < count && error < bestError; i++)
            {
                var sample = samples[i * stride];
                var code = NearestCode(Residuals[scale], sample - trial.Next);
                var decoded = trial.Decode(Residuals[scale][code]);
                error += (long)(sample - decoded) * (sample - decoded) + trial.Excess;
                slice = slice << 3 | (uint)code;
            }
            if (error < bestError)
                (best, bestError, bestPredictor) = (slice << 3 * (SliceLength - count), error, trial);
        }
        predictor = bestPredictor;
        return best;
    }

    private static int NearestCode(int[] residuals, int wanted)
    {
        var code = wanted < 0 ? 1 : 0;    // even codes are positive, odd ones negative, both growing
        while (code < 6 && Math.Abs(wanted - residuals[code + 2]) < Math.Abs(wanted - residuals[code]))
            code += 2;
        return code;
    }

    /// <summary>Guesses the next sample from the last four, and learns from how wrong the guess was.</summary>
    internal struct Predictor
    {
        public static readonly Predictor Fresh = new() { w2 = -(1 << 13), w3 = 1 << 14 };

        private int h0, h1, h2, h3, w0, w1, w2, w3;

        public readonly int Next => (h0 * w0 + h1 * w1 + h2 * w2 + h3 * w3) >> 13;

        /// <summary>Grows steeply before the weights leave the 16 bits that a file has for them.</summary>
        public readonly long Excess
        {
            get
            {
                var excess = Math.Max(0, (((long)w0 * w0 + (long)w1 * w1 + (long)w2 * w2 + (long)w3 * w3) >> 18) - 0x8ff);
                return excess * excess;
            }
        }

        public int Decode(int residual)
        {
            var sample = Math.Clamp(Next + residual, short.MinValue, short.MaxValue);
            var delta = residual >> 4;
            w0 += h0 < 0 ? -delta : delta;
            w1 += h1 < 0 ? -delta : delta;
            w2 += h2 < 0 ? -delta : delta;
            w3 += h3 < 0 ? -delta : delta;
            h0 = h1;
            h1 = h2;
            h2 = h3;
            h3 = sample;
            return sample;
        }

        public static Predictor Read(ReadOnlySpan<byte> from)
        {
            int At(ReadOnlySpan<byte> bytes, int i) => BinaryPrimitives.ReadInt16BigEndian(bytes[(2 * i)..]);
            return new()
            {
                h0 = At(from, 0), h1 = At(from, 1), h2 = At(from, 2), h3 = At(from, 3),
                w0 = At(from, 4), w1 = At(from, 5), w2 = At(from, 6), w3 = At(from, 7),
            };
        }

        public readonly void Write(Span<byte> to)
        {
            ReadOnlySpan<int> all = [h0, h1, h2, h3, w0, w1, w2, w3];
            for (var i = 0; i < all.Length; i++)
                BinaryPrimitives.WriteInt16BigEndian(to[(2 * i)..], (short)all[i]);
        }
    }
}
