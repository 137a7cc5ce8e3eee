using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Chooses the language of all texts. The game starts anew for it.</summary>
public sealed class LanguageSwitchView : LayoutBase
{
    /// <summary>Named after the languages.</summary>
    public Toggle[] language_items;

    /// <summary>Who has tried a language that they cannot read finds the way back, before a story keeps them from the settings.</summary>
    public static IEnumerator Reconsider()
    {
        if (!SettingManager.Instance.IsLanguageTried) yield break;
        SettingManager.Instance.IsLanguageTried = false;
        if (StoryDataManager.Instance.IsIntroduced) yield break;
        bool came = false;
        GUIManager.Instance.ShowLayout(LayoutType.LanguageSwitchView, _ => came = true);
        while (!came || GUIManager.IsShow(LayoutType.LanguageSwitchView)) yield return null;
    }

    public override void OnShow()
    {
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
        SettingManager.Instance.IsLanguageTried = true;
        EventManager.Instance.PostEvent(EventConfig.EVENT_RESTART);
    }
}
