using System.Buffers.Binary;

namespace QuayMeadow.Engine;

/// <summary>
/// One playing of a clip. The main thread sets volume and end, the sound thread decodes; both changes are glided over,
/// because a jump is heard as a click.
/// </summary>
internal sealed class Voice(AudioClip clip, bool loop, float volume)
{
    private const float glide = 1 / (0.02f * AudioClip.Rate);    // from silent to full in 20 ms

    private readonly Qoa.Predictor[] predictors = new Qoa.Predictor[clip.Channels];
    private readonly float[] slice = new float[Qoa.SliceLength * 2];
    private volatile float volume = volume;
    private volatile bool stopped;
    private float gain = volume;
    private int position;
    private int data;

    public AudioClip Clip => clip;

    public float Volume { get => volume; set => volume = value; }

    public void Stop() => stopped = true;

    /// <summary>Adds the next samples to a buffer of left and right in turn. False when there is nothing more to come.</summary>
    public bool Mix(Span<float> stereo)
    {
        var wanted = stopped ? 0 : volume;
        for (var i = 0; i < stereo.Length; i += 2)
        {
            if (position == clip.Samples && loop)
                position = 0;
            if (position == clip.Samples || (stopped && gain == 0))
                return false;
            var at = position % Qoa.SliceLength;
            if (at == 0)
                ReadSlices();
            gain += Math.Clamp(wanted - gain, -glide, glide);
            stereo[i] += slice[2 * at] * gain;
            stereo[i + 1] += slice[2 * at + 1] * gain;
            position++;
        }
        return true;
    }

    private void ReadSlices()
    {
        if (position == 0)
            data = Qoa.FileHead;
        if (position % (Qoa.SliceLength * Qoa.SlicesInFrame) == 0)
        {
            data += Qoa.FrameHead;
            for (var channel = 0; channel < predictors.Length; channel++, data += Qoa.PredictorSize)
                predictors[channel] = Qoa.Predictor.Read(clip.Data.AsSpan(data));
        }
        for (var channel = 0; channel < predictors.Length; channel++, data += 8)
            ReadSlice(BinaryPrimitives.ReadUInt64BigEndian(clip.Data.AsSpan(data)), ref predictors[channel], channel);
        if (predictors.Length == 1)
            for (var i = 0; i < slice.Length; i += 2)
                slice[i + 1] = slice[i];
    }

    private void ReadSlice(ulong bits, ref Qoa.Predictor predictor, int channel)
    {
        var residuals = Qoa.Residuals[bits >> 60];
        for (var i = 0; i < Qoa.SliceLength; i++)
            slice[2 * i + channel] = predictor.Decode(residuals[bits >> 57 - 3 * i & 7]) / 32768f;
    }
}
