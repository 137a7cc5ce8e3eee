/*
 * Fills the settings window each time it is shown and wires its controls. The toggles for gems and
 * sound write to SettingManager, while the one for the co-op activity hands its change to
 * CoopActivityDataManager. Buttons open other windows, call the platform or lead to web pages
 * whose addresses come from GlobalConfig. Only the player's name and id follow PLAYER_INFO_UPDATE
 * while the window is open; the toggles keep what OnShow gave them.
 */
using System.Globalization;

namespace QuayMeadow.Game;

/// <summary>The settings of this device, and the way to the account and to the makers.</summary>
public sealed class SettingView : LayoutBase
{
    public Node btnFackBook, btnFeedBack, btn_rename, btn_copy2clipboard, btn_usercenter, btn_logout;
    public Label lblUserName, lblUserID, lblVersion, lblPrivacyPolicy, lblTermsOfUse;
    public Image btnLanguage;
    public Toggle tglTipsForGemCost, tglBgJoinCoopActivity;
    /// <summary>On means silence.</summary>
    public Toggle tglBgSound, tglBgSoundEffect;

    private static SettingManager Settings => SettingManager.Instance;
    private static PlatformSDK Platform => PlatformManager.Instance.PlatformSDK;
    /// <summary>
    /// Without a player this reads "0". The same text is shown and copied to the clipboard.
    /// </summary>
    private static string UserID => (PlayerDataManager.Instance.Player?.UserId ?? 0).ToString(CultureInfo.InvariantCulture);

    public override void OnShow()
    {
        lblVersion.Text = UtilsFunc.I18n("ui.version.tips", FileUpdateManager.version_string);
        // The sprite is named by the language's number in LanguageEnum, so en looks for "1" and de
        // for "2". Reordering the enum would show the wrong pictures.
        btnLanguage.SetSprite("spr_language", ((int)Settings.CurLanguage).ToString(CultureInfo.InvariantCulture));

        Switch(tglTipsForGemCost, Settings.CurGemCostTips, static ask => Settings.CurGemCostTips = ask);
        // The toggle is the reverse of the stored flag, so it is negated both when read and when
        // written. The volume changes at once; the flag is what the next opening shows.
        Switch(tglBgSound, !Settings.IsSoundBGMOn, static mute =>
        {
            SoundManager.Instance().SetBGMVolume(mute ? 0 : SoundManager.On);
            Settings.IsSoundBGMOn = !mute;
        });
        Switch(tglBgSoundEffect, !Settings.IsSoundEffectOn, static mute =>
        {
            SoundManager.Instance().SetAllEffectVolume(mute ? 0 : SoundManager.On);
            Settings.IsSoundEffectOn = !mute;
        });
        // The comparison with true turns a missing player into off.
        Switch(tglBgJoinCoopActivity, PlayerDataManager.Instance.Player?.IsJoinCoopActivity == true, CoopActivityDataManager.Instance.RequestSetJoinActivity);

        EventListener.Get(btnLanguage.Node).onClick = static _ => GUIManager.Instance.ShowLayout(LayoutType.LanguageSwitchView);
        EventListener.Get(btn_rename).onClick = static _ => GUIManager.Instance.ShowLayout(LayoutType.RenameView);
        EventListener.Get(btn_copy2clipboard).onClick = static _ => Platform.CopyToClipBoard(UserID);
        EventListener.Get(btnFeedBack).onClick = static _ => PlayerDataManager.Instance.FeedBack();
        EventListener.Get(btn_usercenter).onClick = static _ => Platform.UserCenter();
        EventListener.Get(btn_logout).onClick = static _ => Platform.Logout();
        Link(btnFackBook, "setting_community_url");
        Link(lblPrivacyPolicy.Node, "setting_privacy_url");
        Link(lblTermsOfUse.Node, "setting_terms_of_use_url");

        Listen(EventConfig.PLAYER_INFO_UPDATE, Refresh);
        Refresh();
    }

    private void Refresh() => (lblUserName.Text, lblUserID.Text) = (PlayerDataManager.Instance.Player?.UserName ?? "", UserID);

    private static void Switch(Toggle toggle, bool on, Action<bool> changed)
    {
        // The stored state goes in before the listener is added, since filling the window is not a
        // choice by the player.
        toggle.SetQuietly(on);
        EventListener.Get(toggle.Node).AddToggleListener(changed);
    }

    /// <summary>Leads to a page in the browser; without an address there is nothing to click.</summary>
    private static void Link(Node node, string key)
    {
        // A missing row and a row with a null value both end as an empty address, which hides the
        // node.
        string address = GlobalConfig.GetRow(key)?.value ?? "";
        node.Active = address != "";
        EventListener.Get(node).onClick = _ => Host.OpenUrl(address);
    }
}
