namespace QuayMeadow.ContentBuilder;

/// <summary>A sound or a piece of music, ready to be played.</summary>
internal sealed class Score
{
    /// <summary>In seconds, up to the end of the last step. What still rings then is heard too.</summary>
    public float Length { get; set; }

    /// <summary>The loudest sample of the finished sound, from 0 to 1.</summary>
    public float Level { get; set; } = 0.6f;

    /// <summary>Music that starts again when it ends: what rings on is heard over its beginning.</summary>
    public bool Loop { get; set; }

    public List<Note> Notes { get; } = [];
}

/// <summary>Who plays, and how it sounds. What is 0 stays as the instrument has it.</summary>
internal sealed record Track(Instrument Instrument)
{
    public float Volume { get; init; } = 1;

    /// <summary>-1 is left, 1 is right.</summary>
    public float Pan { get; init; }

    /// <summary>How much of it reaches the room and comes back as an echo.</summary>
    public float Room { get; init; } = 0.2f;

    /// <summary>Seconds until a note has its full strength.</summary>
    public float Attack { get; init; }

    /// <summary>Seconds in which a note dies away by itself.</summary>
    public float Ring { get; init; }

    /// <summary>Seconds that it takes to end after its last step.</summary>
    public float Release { get; init; }

    /// <summary>Seconds between the strings of a chord.</summary>
    public float Strum { get; init; }

    /// <summary>The lowest key that it uses for the tones of a chord.</summary>
    public int Lowest { get; init; } = 60;
}

/// <summary>One sound of one track. Times are in seconds, pitches in hertz; it glides where the two differ.</summary>
internal readonly record struct Note(Track Track, float Start, float Seconds, float From, float To, float Strength);
