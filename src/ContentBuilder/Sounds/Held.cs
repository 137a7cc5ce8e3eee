namespace QuayMeadow.ContentBuilder;

/// <summary>A steady tone: a flute, a choir of strings, a plain whistle.</summary>
/// <param name="harmonics">Strength of the tone and of those above it.</param>
/// <param name="detune">In hundredths of a half tone: with it three slightly different voices play.</param>
/// <param name="vibrato">How far the pitch swings once the note has settled, in the same measure.</param>
/// <param name="breath">How much air is heard.</param>
internal sealed class Held(float[] harmonics, float detune = 0, float vibrato = 0, float breath = 0) : Sustained
{
    private const int Period = 2048;

    /// <summary>By what a hundredth of a half tone changes a pitch.</summary>
    private const float Hundredth = 0.000578f;

    public override float[] Play(Note note, Random chance)
    {
        var (sound, strength) = Begin(note);
        var wave = Wave(Math.Max(note.From, note.To));
        var voices = detune > 0 ? new[] { -detune, 0, detune } : [0];
        var phases = Array.ConvertAll(voices, _ => chance.NextSingle() * (detune > 0 ? 1 : 0));
        var band = new Band(note.From * 2, 2);
        var swing = chance.NextSingle() + 5;
        var (pitch, swell) = (0f, 1f);
        for (var i = 0; i < sound.Length; i++)
        {
            if (i % 32 == 0)
            {
                var time = i / Rate;
                var sway = Math.Clamp((time - 0.25f) * 2, 0, 1) * MathF.Sin(MathF.Tau * swing * time);
                // a player reaches a note from a little below
                pitch = Pitch(note, i) * (1 + vibrato * Hundredth * (sway - 3 * MathF.Exp(-time / 0.03f)));
                swell = 1 + vibrato * 0.01f * sway;
            }
            var tone = 0f;
            for (var voice = 0; voice < voices.Length; voice++)
            {
                phases[voice] += pitch * (1 + voices[voice] * Hundredth) / Rate;
                phases[voice] -= (int)phases[voice];
                tone += Read(wave, phases[voice] * Period) / voices.Length;
            }
            if (breath > 0)
                tone += breath * band.Next(chance.NextSingle() * 2 - 1);
            sound[i] = tone * swell * strength(i);
        }
        return sound;
    }

    private static float Read(float[] wave, float at)
    {
        var i = (int)at;
        return wave[i % Period] + (wave[(i + 1) % Period] - wave[i % Period]) * (at - i);
    }

    private float[] Wave(float pitch)
    {
        var wave = new float[Period];
        var sum = harmonics.Sum();
        for (var n = 1; n <= harmonics.Length && n * pitch < Highest; n++)
            for (var i = 0; i < Period; i++)
                wave[i] += harmonics[n - 1] * MathF.Sin(MathF.Tau * n * i / Period) / sum;
        return wave;
    }
}
