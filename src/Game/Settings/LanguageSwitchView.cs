namespace QuayMeadow.Game;

/// <summary>Chooses the language of all texts. The game starts anew for it.</summary>
public sealed class LanguageSwitchView : LayoutBase
{
    public Node mask, btn_close;
    /// <summary>Named after the languages.</summary>
    public Toggle[] language_items;

    public override void OnShow()
    {
        EventListener.Get(mask).onClick = EventListener.Get(btn_close).onClick = Hide;
        foreach (var item in language_items)
        {
            var language = Enum.Parse<LanguageEnum>(item.Node.Name);
            item.SetQuietly(language == SettingManager.Instance.CurLanguage);
            EventListener.Get(item.Node).onClick = _ => Choose(language);
        }
    }

    private void Choose(LanguageEnum language)
    {
        Hide();
        if (language == SettingManager.Instance.CurLanguage) return;
        SettingManager.Instance.CurLanguage = language;
        EventManager.Instance.PostEvent(EventConfig.EVENT_RESTART);
    }
}
