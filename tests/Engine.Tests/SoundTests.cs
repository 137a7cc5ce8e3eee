/*
 * Checks how voices and the mixer turn an encoded clip into interleaved stereo floats. Most of the
 * tests share one clip made of two sine waves and pull blocks out of a Voice or Mixer with Mix.
 * What Mix returns turns false once a voice has ended. The test of AudioSource also needs a
 * headless world, which it starts itself.
 */
namespace QuayMeadow.Engine.Tests;

public sealed class SoundTests
{
    private const int Length = 6007;    // more than one frame, and a last slice that is not full

    private static readonly AudioClip clip = new("two tones", Qoa.Encode(Tones(), 2, AudioClip.Rate));

    [Fact]
    public void A_clip_sounds_as_it_was_and_repeats_without_a_seam()
    {
        var voice = new Voice(clip, loop: true, volume: 1);
        var (first, second) = (new float[Length * 2], new float[Length * 2]);
        // The first block is exactly one pass, so the second begins at the loop point and must
        // match it sample for sample.
        Assert.True(voice.Mix(first));
        Assert.True(voice.Mix(second));

        Assert.Equal(first, second);
        Assert.All(first.Zip(Tones()), pair => Assert.Equal(pair.Second / 32768f, pair.First, 0.01f));
    }

    [Fact]
    public void A_clip_ends_by_itself()
    {
        var voice = new Voice(clip, loop: false, volume: 1);
        var sound = new float[Length * 2 + 40];
        Assert.False(voice.Mix(sound));
        Assert.All(sound[^40..], sample => Assert.Equal(0, sample));
    }

    [Fact]
    public void Volume_and_stop_glide_instead_of_clicking()
    {
        var level = new short[AudioClip.Rate];
        Array.Fill<short>(level, 16000);
        var voice = new Voice(new AudioClip("level", Qoa.Encode(level, 1, AudioClip.Rate)), loop: true, volume: 1);
        var sound = new float[6000];
        voice.Mix(sound.AsSpan(0, 2000));
        voice.Volume = 0.5f;
        voice.Mix(sound.AsSpan(2000, 2000));
        voice.Stop();
        Assert.False(voice.Mix(sound.AsSpan(4000, 2000)));

        // 16000 / 32768 is 0.488, and half of that 0.244. The samples read are the last of each
        // block, where the glide is over.
        Assert.Equal([0.488f, 0.244f, 0], [sound[1999], sound[3999], sound[5999]], (a, b) => Math.Abs(a - b) < 0.01f);
        // Samples two apart belong to the same channel. A sudden halving would be a step of
        // -0.244.
        Assert.All(sound[200..].Zip(sound[202..]), pair => Assert.InRange(pair.Second - pair.First, -0.005f, 0.005f));
    }

    [Fact]
    public void Many_loud_sounds_stay_within_the_range()
    {
        var mixer = new Mixer();
        for (var i = 0; i < 20; i++)
            mixer.Add(new Voice(clip, loop: true, volume: 1));
        var sound = new float[2000];
        mixer.Mix(sound);
        // The left tone peaks at 0.49, so twenty in step would come near 10 without a limit.
        Assert.InRange(sound.Max(), 0.9f, 1);
    }

    [Fact]
    public void Damaged_data_never_become_a_clip()
    {
        byte[][] damaged = [[], clip.Data[..7], clip.Data[..^1], [.. clip.Data, 0], With(at: 0), With(at: 4), With(at: 8), With(at: 10)];
        Assert.All(damaged, data => Assert.Throws<InvalidDataException>(() => new AudioClip("damaged", data)));

        // Changes a copy, because other tests play the same clip.
        static byte[] With(int at)
        {
            var data = clip.Data.ToArray();
            data[at] += 9;
            return data;
        }
    }

    [Fact]
    public void A_source_plays_while_its_node_is_active()
    {
        Headless.Start(() => { });
        var source = new Node("radio", Node.Root).Add<AudioSource>();
        source.Clip = clip;
        source.Play();
        source.Node.Active = false;
        source.Play();
        Assert.Equal(["two tones"], Headless.Sounds);
        Assert.Equal(Length / 32000f, source.Length);
    }

    /// <summary>
    /// Left and right differ in height and pitch, so swapped channels would be noticed.
    /// </summary>
    private static short[] Tones() => [.. Enumerable.Range(0, Length).SelectMany(i =>
        new[] { (short)(16000 * Math.Sin(i * 0.05)), (short)(9000 * Math.Sin(i * 0.31)) })];
}
