namespace QuayMeadow.ContentBuilder;

/// <summary>What is struck or plucked: partials that begin together and die away, each in its own time.</summary>
/// <param name="ring">Seconds that an a' rings; lower notes ring longer.</param>
/// <param name="tap">The short noise of mallet or finger.</param>
/// <param name="partials">Pitch against the note's, strength, and the part of the ring that it lasts.</param>
internal sealed class Struck(float ring, float tap, (float Ratio, float Strength, float Ring)[] partials) : Instrument
{
    private readonly float norm = 1 / MathF.Sqrt(partials.Sum(it => it.Strength * it.Strength));

    public override float[] Play(Note note, Random chance)
    {
        var seconds = note.Track.Ring > 0 ? note.Track.Ring : ring * MathF.Sqrt(440 / note.From);
        var sound = new float[(int)(seconds * Rate)];
        foreach (var partial in partials)
            if (Math.Max(note.From, note.To) * partial.Ratio < Highest)
                Add(sound, partial, note, seconds);
        Tap(sound, note, chance);
        // mallet and finger give way for a moment, and nothing ends with a click
        var edge = Math.Min(64, sound.Length);
        for (var i = 0; i < edge; i++)
        {
            sound[i] *= (float)i / edge;
            sound[^(i + 1)] *= (float)i / edge;
        }
        return sound;
    }

    /// <summary>A wave needs no sine for each sample: the last two tell the next.</summary>
    private void Add(float[] sound, (float Ratio, float Strength, float Ring) partial, Note note, float seconds)
    {
        const int Piece = 64;
        var shrink = Math.Pow(10, -3 / (seconds * partial.Ring * Rate));
        // a soft stroke wakes less of what makes a sound bright
        var strength = norm * partial.Strength * MathF.Pow(note.Strength, partial.Ratio > 1.5f ? 1.8f : 1);
        var (last, before) = (0.0, -strength * Math.Sin(Turn(0)));
        var end = Math.Min(sound.Length, (int)(seconds * partial.Ring * 1.2f * Rate));    // past hearing
        for (var start = 0; start < end; start += Piece)
        {
            var (one, two) = (2 * shrink * Math.Cos(Turn(start)), shrink * shrink);
            for (var i = start; i < Math.Min(start + Piece, end); i++)
            {
                sound[i] += (float)last;
                (last, before) = (one * last - two * before, last);
            }
        }

        float Turn(int i) => MathF.Tau / Rate * partial.Ratio * Pitch(note, i);
    }

    private void Tap(float[] sound, Note note, Random chance)
    {
        var band = new Band(Math.Min(note.From * 3, 4000), 1.2f);
        for (var i = 0; i < Math.Min(1200, sound.Length); i++)
            sound[i] += tap * note.Strength * band.Next(chance.NextSingle() * 2 - 1) * MathF.Exp(-i / 160f) * Math.Min(1, i / 20f);
    }
}
