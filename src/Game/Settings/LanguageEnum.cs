namespace QuayMeadow.Game;

/// <summary>The languages of the texts. The numbers are stored, the names go to the server.</summary>
public enum LanguageEnum { none, en, de, es, fr, ja, it, ko, pt, ru, zh, zh_HK, zh_TW }
