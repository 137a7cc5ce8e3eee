/*
 * White noise drawn from chance runs through a Band that follows the note's glide, retuned only
 * every 32 samples, and takes its length and loudness from Begin.
 */
namespace QuayMeadow.ContentBuilder;

/// <summary>Wind, water, shakers and dust: noise around the note's pitch.</summary>
internal sealed class Noise : Sustained
{
    public override float[] Play(Note note, Random chance)
    {
        var (sound, strength) = Begin(note);
        var band = new Band(note.From, 0.9f);
        for (var i = 0; i < sound.Length; i++)
        {
            if (i % 32 == 0)
                band.Pitch = Pitch(note, i);
            sound[i] = band.Next(chance.NextSingle() * 2 - 1) * strength(i);
        }
        return sound;
    }
}
