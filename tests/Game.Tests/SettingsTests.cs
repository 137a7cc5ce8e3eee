/*
 * Works the settings and language views by tapping their controls, on a client that is logged in
 * and has the settings open from the constructor on. Results are checked in the running managers,
 * in the stored preferences, and after a restart that has to read them back. A change of language
 * restarts the client by itself, so there the test waits for a new StartUp instance.
 */
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

public sealed class SettingsTests : IDisposable
{
    private readonly GameFixture game = new GameFixture().Login();

    public SettingsTests() => Open(LayoutType.SettingView);

    public void Dispose() => game.Dispose();

    private static void Open(LayoutType type)
    {
        GUIManager.Instance.ShowLayout(type);
        // Being shown is not enough: the opening animation has to end before a tap is sent.
        Headless.Until(() => GUIManager.IsShow(type) && !GUIManager.Instance.IsHaveOpenAnimteLayout());
    }

    [Fact]
    public void Switches_count_at_once_and_at_the_next_start()
    {
        Headless.Tap("tglBgSound");
        Headless.Tap("tglBgSoundEffect");
        Headless.Step(40);
        // The effects are switched off and on again, the music only off, so the two switches must
        // keep separate states.
        Headless.Tap("tglBgSoundEffect");
        Headless.Tap("tglTipsForGemCost");
        Assert.Equal((0, SoundManager.On), (SoundManager.Instance().audio_bg_vol, SoundManager.Instance().audio_effect_vol));
        game.Restart();
        var settings = SettingManager.Instance;
        Assert.Equal((false, true, true), (settings.IsSoundBGMOn, settings.IsSoundEffectOn, settings.CurGemCostTips));
        Assert.Equal(0, SoundManager.Instance().audio_bg_vol);
    }

    [Fact]
    public void A_new_device_asks_before_gems_are_spent()
    {
        // Without a stored value the question before spending gems must be on.
        Prefs.Delete("GEM_TIPS_SETTING");
        game.Restart();
        Assert.True(SettingManager.Instance.CurGemCostTips);
    }

    [Fact]
    public void The_server_knows_who_joins_the_cooperative_events()
    {
        var view = GUIManager.Live<SettingView>()!;
        view.tglBgJoinCoopActivity.Node.Parent!.Active = true;      // also as long as there is no cooperative
        Headless.Step();
        Headless.Tap("tglBgJoinCoopActivity");
        Headless.Until(() => !PlayerDataManager.Instance.Player!.IsJoinCoopActivity);
        Headless.Step(40);
        Headless.Tap("tglBgJoinCoopActivity");
        Headless.Until(() => PlayerDataManager.Instance.Player!.IsJoinCoopActivity);
    }

    [Fact]
    public void Another_language_changes_all_texts_and_the_same_one_nothing()
    {
        var driver = StartUp.Instance;
        Open(LayoutType.LanguageSwitchView);
        var offered = GUIManager.Live<LanguageSwitchView>()!.language_items.Select(static it => it.Node.Name);
        // The first name of the enum is not a language on offer, and the rest must appear in its
        // order.
        Assert.Equal(Enum.GetNames<LanguageEnum>().Skip(1), offered);
        Headless.Tap("en");
        Headless.Until(() => !GUIManager.IsShow(LayoutType.LanguageSwitchView));
        // The language in use was tapped, so the view closes and the client is not restarted.
        Assert.Same(driver, StartUp.Instance);
        Assert.Equal("Yes", UtilsFunc.I18nLogin("ui.yes"));

        Open(LayoutType.LanguageSwitchView);
        Headless.Tap("zh");
        // The new instance must also have finished starting, or the texts could be read too early.
        Headless.Until(() => StartUp.Instance is { bIsInitOK: true } anew && anew != driver);
        Assert.Equal(("是", "是"), (UtilsFunc.I18n("ui.yes"), UtilsFunc.I18nLogin("ui.yes")));
        Assert.Equal((int)LanguageEnum.zh, Prefs.GetInt("QM_LANGUAGE_SETTING"));
    }
}
