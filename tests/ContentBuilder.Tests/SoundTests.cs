/*
 * Follows a sound from its score in text to the clip in a bundle. ScoreReader turns lines into
 * notes with start, length and pitch, Mixdown.Play turns these into samples, and a content build
 * puts the clip into the bundle named sound. The tests take the stages in turn: the notes, the
 * messages for mistakes, the mixed samples, and the loaded clip.
 */
using QuayMeadow.Engine;

namespace QuayMeadow.ContentBuilder.Tests;

public sealed class SoundTests
{
    private const string Settings = "step 0.5\nbar 4\nt = tone from=c4 strum=0.1\n";

    [Theory]
    [InlineData("t: a4 - . c#5!", "0+1:69 1.5+0.5:73")]
    [InlineData("t: bb3 b4? c4>c5 .", "0+0.5:58 0.5+0.5:71 1+0.5:60>72")]
    [InlineData("t: c4+g4 - - -", "0+2:60 0.1+2:67")]
    [InlineData("chords: C | Dm7/A\nt: * . 0 8", "0+0.5:60 0.1+0.5:64 0.2+0.5:67 1+0.5:60 1.5+0.5:72 "
        + "2+0.5:60 2.1+0.5:62 2.2+0.5:65 2.3+0.5:69 3+0.5:69 3.5+0.5:74")]
    [InlineData("chords: C G\nt: 3 5 3 7", "0+0.5:64 0.5+0.5:67 1+0.5:71 1.5+0.5:79")]
    [InlineData("[a]\nt: a4 . . .\n[b]\nt: b4 . . .\nplay: b a", "0+0.5:71 2+0.5:69")]
    public void Notes_are_read(string text, string notes)
    {
        var score = new ScoreReader().Read((Settings + text).Split('\n'));
        // Writes a note as start+seconds:key, followed by >key where the pitch slides. The minus
        // in a4 - holds the note for a second step, which gives 0+1:69.
        Assert.Equal(notes, string.Join(' ', score.Notes.Select(note => FormattableString.Invariant(
            $"{note.Start:0.##}+{note.Seconds:0.##}:{Key(note.From)}{(note.To == note.From ? "" : $">{Key(note.To)}")}"))));

        // Turns a frequency into a key number, with 12 to the octave and 440 Hz at 69. About
        // 261.63 Hz lies 0.75 octaves lower, and 69 - 9 is 60.
        static double Key(float pitch) => Math.Round(69 + 12 * Math.Log2(pitch / 440));
    }

    [Theory]
    [InlineData("t: a4 b4 c4 d4 | e4", 4, "bar 2 has 1 steps, not 4")]
    [InlineData("\nt: h4 . . .", 5, "h4 is no note")]
    [InlineData("chords: C\nt: |", 5, "t has nothing to play")]
    [InlineData("u: a4 . . .", 4, "there is no track u")]
    [InlineData("u = trumpet", 4, "there is no instrument trumpet")]
    [InlineData("u = tone loud=3", 4, "a track has no loud")]
    [InlineData("u = tone pan=left", 4, "\"left\" is no number")]
    [InlineData("chords: C | Hm", 4, "there is no chord Hm")]
    [InlineData("chords: C | D E F", 4, "3 chords do not fit into a bar of 4 steps")]
    [InlineData("t: 5 . . .", 4, "5 needs a chord above it")]
    [InlineData("[a]\nt: a4 . . .\nplay: a b", 6, "there is no section [b]")]
    [InlineData("[a]\n[a]", 5, "there is another section [a]")]
    [InlineData("[a]\nt: a4 . . .\n[b]", 6, "the section [b] is empty")]
    [InlineData("tempo 90", 4, "\"tempo 90\" is neither setting, track, section nor notes")]
    [InlineData("step 0", 4, "0 is too small")]
    public void A_mistake_is_told_with_its_line(string text, int line, string message)
    {
        var mistake = Assert.Throws<ContentException>(() => new ScoreReader().Read((Settings + text).Split('\n')));
        Assert.Equal((line, message), (mistake.Line, mistake.Message));
    }

    [Fact]
    public void What_rings_at_the_end_of_a_loop_is_heard_at_its_beginning()
    {
        // Eight steps of 0.25 seconds make 2 seconds; the only note begins at 1.75 and rings past
        // the end. Played once, the sound grows longer and its beginning is silent. In a loop the
        // length stays, and the ring is heard at the beginning.
        string[] notes = ["step 0.25", "h = harp", "h: . . . . . . . c2"];
        var (once, loop) = (Mixdown.Play(new ScoreReader().Read(notes)), Mixdown.Play(new ScoreReader().Read(["loop", .. notes])));
        Assert.Equal(2 * AudioClip.Rate * 2, loop.Length);
        Assert.True(once.Length > loop.Length);
        Assert.Equal(0, Loudest(once[..4000]));
        Assert.InRange(Loudest(loop[..4000]), 4000, 20000);
    }

    [Fact]
    public void A_sound_has_its_level_and_neither_begins_nor_ends_with_a_click()
    {
        foreach (var instrument in Instrument.All.Keys)
        {
            var sound = Mixdown.Play(new ScoreReader().Read(["level 0.5", $"a = {instrument} room=0.3", "a: c5 - - . e5 -"]));
            // Half of 32768 is 16384, with a little room below for rounding.
            Assert.InRange(Loudest(sound), 16380, 16384);
            Assert.InRange(Loudest(sound[..4]), 0, 200);
            Assert.InRange(Loudest(sound[^4..]), 0, 20);
        }
    }

    [Fact]
    public void The_game_finds_its_sounds_in_their_bundle()
    {
        using var content = new ContentFixture();
        content.Write("sounds/ding.score", "b = bell ring=0.5\nb: a5");
        Assert.True(content.Build());
        var bundle = Bundle.Open(content.BundlePath("sound"))!;
        Assert.InRange(bundle.Load<AudioClip>("ding")!.Length, 0.3f, 2);
        bundle.Close(true);

        // Builds again into the same output folder, now without the line that defined b, so the
        // build has to fail.
        content.Write("sounds/ding.score", "b: a5");
        Assert.False(content.Build());
        Assert.Equal(["content/sounds/ding.score:1: there is no track b"], content.Last.Problems.Lines);
    }

    /// <summary>
    /// Widened to int first, because Math.Abs throws for the short -32768.
    /// </summary>
    private static int Loudest(short[] samples) => samples.Max(sample => Math.Abs((int)sample));
}
