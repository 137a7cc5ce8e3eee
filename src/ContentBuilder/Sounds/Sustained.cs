namespace QuayMeadow.ContentBuilder;

/// <summary>What sounds as long as it is played, with a strength that rises and falls.</summary>
internal abstract class Sustained : Instrument
{
    public float Attack { private get; init; }
    public float Release { private get; init; }

    /// <summary>Silence of the right length, and the strength at each sample of it.</summary>
    protected (float[] Sound, Func<int, float> Strength) Begin(Note note)
    {
        var track = note.Track;
        var attack = track.Attack > 0 ? track.Attack : Attack;
        var release = track.Release > 0 ? track.Release : Release;
        var sound = new float[(int)((note.Seconds + release) * Rate)];
        return (sound, i =>
        {
            var time = i / Rate;
            var strength = note.Strength * Ease(time / attack) * Ease((note.Seconds + release - time) / release);
            return track.Ring > 0 ? strength * MathF.Pow(10, -3 * time / track.Ring) : strength;
        });
    }

    private static float Ease(float part) => part >= 1 ? 1 : 0.5f - 0.5f * MathF.Cos(MathF.PI * Math.Max(0, part));
}
