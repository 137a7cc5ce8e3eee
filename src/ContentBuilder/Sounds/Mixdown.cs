using QuayMeadow.Engine;

namespace QuayMeadow.ContentBuilder;

/// <summary>Plays all notes of a score into one stereo sound.</summary>
internal sealed class Mixdown
{
    private const int Rate = AudioClip.Rate;
    private const int Tail = 3;

    private readonly Score score;
    private readonly float[] direct;
    private readonly float[] toRoom;

    private Mixdown(Score score)
    {
        this.score = score;
        var length = (int)((score.Length + (score.Loop ? 0 : Tail)) * Rate);
        direct = new float[length * 2];
        toRoom = new float[length * 2];
    }

    /// <summary>Left and right in turn.</summary>
    public static short[] Play(Score score)
    {
        var mixdown = new Mixdown(score);
        for (var i = 0; i < score.Notes.Count; i++)
            mixdown.Add(score.Notes[i], new Random(i));    // the same score always gives the same bytes
        mixdown.AddRoom();
        return mixdown.Finish();
    }

    private void Add(Note note, Random chance)
    {
        // a machine is exact, players are not
        var human = score.Loop ? 1 : 0;
        var start = Math.Max(0, note.Start + human * (chance.NextSingle() - 0.5f) * 0.012f);
        var volume = note.Track.Volume * (1 + human * (chance.NextSingle() - 0.5f) * 0.16f);
        var (right, left) = MathF.SinCos((note.Track.Pan + 1) * MathF.PI / 4);
        var at = (int)(start * Rate) * 2;
        foreach (var sample in note.Track.Instrument.Play(note, chance))
        {
            if (at >= direct.Length && !score.Loop)
                return;
            at %= direct.Length;    // what rings past the end of a loop is heard at its beginning
            direct[at] += sample * volume * left;
            toRoom[at++] += sample * volume * left * note.Track.Room;
            direct[at] += sample * volume * right;
            toRoom[at++] += sample * volume * right * note.Track.Room;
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
