namespace QuayMeadow.Game;

/// <summary>Chooses the language of all texts. The game starts anew for it.</summary>
public sealed class LanguageSwitchView : LayoutBase
{
    public Node mask, btn_close;
    /// <summary>A button for each language, in the order of <see cref="LanguageEnum"/>.</summary>
    public Toggle[] language_items;

    public override void OnShow()
    {
        EventListener.Get(mask).onClick = EventListener.Get(btn_close).onClick = Hide;
        for (int i = 0; i < language_items.Length; i++)
        {
            var language = (LanguageEnum)(i + 1);
            language_items[i].SetQuietly(language == SettingManager.Instance.CurLanguage);
            EventListener.Get(language_items[i].Node).onClick = _ => Choose(language);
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
