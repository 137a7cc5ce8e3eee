namespace QuayMeadow.Game;

/// <summary>The settings of this device.</summary>
public sealed class SettingManager
{
    private const string Language = "QM_LANGUAGE_SETTING", Music = "SOUND_BGM_SETTING", Effects = "SOUND_EFFECT_SETTING", GemTips = "GEM_TIPS_SETTING", TriedLanguage = "LANGUAGE_TRIED";

    private static readonly Dictionary<LanguageEnum, string> sdk_code_map = new()
    {
        [LanguageEnum.en] = "en_us", [LanguageEnum.de] = "de", [LanguageEnum.es] = "sp", [LanguageEnum.fr] = "fr",
        [LanguageEnum.ja] = "jp", [LanguageEnum.it] = "it", [LanguageEnum.ko] = "kr", [LanguageEnum.pt] = "br",
        [LanguageEnum.ru] = "by", [LanguageEnum.zh] = "zh_cn", [LanguageEnum.zh_HK] = "zh_hk", [LanguageEnum.zh_TW] = "zh_hk",
    };

    private LanguageEnum cur_language;

    public static SettingManager Instance { get; } = new();

    public LanguageEnum CurLanguage
    {
        get
        {
            if (cur_language == LanguageEnum.none) cur_language = (LanguageEnum)Prefs.GetInt(Language, (int)OfDevice(Host.Language));
            if (!Enum.IsDefined(cur_language) || cur_language == LanguageEnum.none) CurLanguage = LanguageEnum.en;
            return cur_language;
        }
        set
        {
            cur_language = value;
            Prefs.SetInt(Language, (int)value);
        }
    }

    /// <summary>Whether gems are only spent after a question.</summary>
    public bool CurGemCostTips { get => Flag(GemTips, 0); set => Prefs.SetInt(GemTips, value ? 1 : 0); }
    /// <summary>Another language was chosen, and the player has not been on an island since.</summary>
    public bool IsLanguageTried { get => Flag(TriedLanguage, 0); set => Prefs.SetInt(TriedLanguage, value ? 1 : 0); }
    public bool IsSoundEffectOn { get => Flag(Effects, 1); set => Prefs.SetInt(Effects, value ? 1 : 0); }
    public bool IsSoundBGMOn { get => Flag(Music, 1); set => Prefs.SetInt(Music, value ? 1 : 0); }

    /// <summary>
    /// Each start reads the language anew: the last one may not have reached the settings. On a new device gems are not spent
    /// without a question, until the player says so.
    /// </summary>
    public void Begin()
    {
        cur_language = LanguageEnum.none;
        if (!Prefs.Has(GemTips)) CurGemCostTips = true;
    }

    public string GetSDKLanguageCode() => sdk_code_map[CurLanguage];

    private static bool Flag(string key, int otherwise) => Prefs.GetInt(key, otherwise) == 1;

    private static LanguageEnum OfDevice(string language)
    {
        if (language is "zh-TW" or "zh-HK" or "zh-MO" || language.StartsWith("zh-Hant")) return LanguageEnum.zh_TW;
        return Enum.TryParse(language.Split('-')[0], out LanguageEnum known) ? known : LanguageEnum.en;
    }
}
