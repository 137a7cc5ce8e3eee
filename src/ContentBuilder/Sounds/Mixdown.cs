using QuayMeadow.Engine;

namespace QuayMeadow.ContentBuilder;

/// <summary>Plays all notes of a score into one stereo sound.</summary>
internal sealed class Mixdown
{
    private const int Rate = AudioClip.Rate;
    private const int Tail = 3;

    private readonly Score score;
    private readonly int length;
    private readonly float[] direct;
    private readonly float[] toRoom;

    private Mixdown(Score score)
    {
        this.score = score;
        length = (int)((score.Length + (score.Loop ? 0 : Tail)) * Rate);
        (direct, toRoom) = (new float[length * 2], new float[length * 2]);
    }

    /// <summary>Left and right in turn.</summary>
    public static short[] Play(Score score)
    {
        var mixdown = new Mixdown(score);
        foreach (var (sound, note, start) in score.Notes.AsParallel().AsOrdered().Select(mixdown.Play))
            mixdown.Add(sound, note, start);
        mixdown.AddRoom();
        return mixdown.Finish();
    }

    private (float[], Note, int) Play(Note note, int index)
    {
        var chance = new Random(index);    // the same score always gives the same bytes
        // a machine is exact, players are not
        var human = score.Loop ? 1 : 0;
        var start = Math.Max(0, note.Start + human * (chance.NextSingle() - 0.5f) * 0.012f);
        note = note with { Strength = note.Strength * (1 + human * (chance.NextSingle() - 0.5f) * 0.16f) };
        return (note.Track.Instrument.Play(note, chance), note, (int)(start * Rate));
    }

    private void Add(float[] sound, Note note, int start)
    {
        var (right, left) = MathF.SinCos((note.Track.Pan + 1) * MathF.PI / 4);
        for (var i = 0; i < sound.Length; i++)
        {
            var at = (start + i) % length * 2;    // what rings past the end of a loop is heard at its beginning
            var sample = sound[i] * note.Track.Volume;
            direct[at] += sample * left;
            direct[at + 1] += sample * right;
            toRoom[at] += sample * left * note.Track.Room;
            toRoom[at + 1] += sample * right * note.Track.Room;
        }
    }

    private void AddRoom()
    {
        var room = new Room();
        if (score.Loop)    // the room still holds the end when the beginning comes round
            for (var i = Math.Max(0, toRoom.Length - Tail * Rate * 2); i < toRoom.Length; i += 2)
                room.Next(toRoom[i], toRoom[i + 1]);
        for (var i = 0; i < toRoom.Length; i += 2)
        {
            var (left, right) = room.Next(toRoom[i], toRoom[i + 1]);
            direct[i] += left;
            direct[i + 1] += right;
        }
    }

    private short[] Finish()
    {
        var loudest = direct.DefaultIfEmpty().Max(Math.Abs);
        if (loudest == 0)
            throw new ContentException("is silent");
        var end = score.Loop ? direct.Length : Array.FindLastIndex(direct, sample => Math.Abs(sample) > loudest * 0.002f) / 2 * 2 + 2;
        var fade = score.Loop ? 0 : Math.Min(end, Rate / 10);
        return [.. direct.Take(end).Select((sample, i) =>
            (short)(sample / loudest * score.Level * Math.Min(1, (float)(end - i) / Math.Max(1, fade)) * short.MaxValue))];
    }
}
