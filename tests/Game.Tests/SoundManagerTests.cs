/*
 * Plays effects and music through the SoundManager singleton and reads the outcome from the
 * AudioSource components below its node, or from the names gathered in Headless.Sounds. xUnit
 * makes a new instance for each test, so each begins with a fresh GameFixture and disposes it at
 * the end. The tests step the frames themselves, so a sound ends at a moment they choose.
 */
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

public sealed class SoundManagerTests : IDisposable
{
    private readonly GameFixture game = new();

    private static SoundManager Sound => SoundManager.Instance();

    private static List<AudioSource> Sources
    {
        get
        {
            List<AudioSource> found = [];
            Sound.Node.InChildren(found, inactive: true);
            return found;
        }
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Every_role_has_its_sound()
    {
        var roles = typeof(AudioAssetsConfig).GetFields().Select(it => (string)it.GetValue(SoundManager.audio_assets_config)!).ToArray();
        foreach (string sound in roles) Sound.PlayEffect(sound);
        Assert.NotEmpty(roles);
        Assert.Equal(roles, Headless.Sounds);
    }

    [Fact]
    public void Effects_overlap_and_leave_when_they_end()
    {
        Sound.PlayEffect("crops");
        float length = Sources.Single().Length;
        // Half a length now and 0.6 later make 1.1 for the first effect, which ends, and 0.6 for
        // the second, which plays on. The unknown and the empty name in between must add no
        // source.
        Headless.Step(1, length / 2);
        Sound.PlayEffect("crops");
        Sound.PlayEffect("no such sound");
        Sound.PlayEffect("");
        Assert.Equal(2, Sources.Count);
        Headless.Step(1, length * 0.6f);
        Assert.Single(Sources);
        Headless.Step(1, length);
        Assert.Empty(Sources);
    }

    [Fact]
    public void New_music_takes_the_place_of_the_old()
    {
        Sound.StopBGM();
        Sound.PlayBGM("bgm_meadow");
        Sound.SetBGMVolume(0.3f);
        Sound.PlayBGM("bgm_shore");
        var music = Sources.Single();
        Assert.Equal(("bgm_shore", true, 0.3f), (music.Clip!.Name, music.Loop, music.Volume));
    }

    [Fact]
    public void What_the_player_has_switched_off_plays_silently()
    {
        SettingManager.Instance.IsSoundEffectOn = false;
        Sound.Init();
        Sound.PlayEffect("crops");
        Sound.PlayBGM("bgm_meadow");
        // A silenced effect still gets its source, at volume 0, while the music keeps 0.8.
        Assert.Equal([0, 0.8f], Sources.Select(it => it.Volume));
        Sound.SetAllEffectVolume(0.8f);
        Assert.All(Sources, it => Assert.Equal(0.8f, it.Volume));
    }
}
