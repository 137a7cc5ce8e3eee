namespace QuayMeadow.Game;

/// <summary>Gives the text of its node the words of a key, in the player's language.</summary>
public sealed class I18nHelper : Component
{
    public string i18nkey = "";

    protected override void OnStart() => Node.Get<Label>()?.Text = UtilsFunc.I18n(i18nkey);
}

/// <summary>The same for the few texts that are needed before the tables are there.</summary>
public sealed class I18nLoginHelper : Component
{
    public string i18nkey = "";

    protected override void OnStart() => Node.Get<Label>()?.Text = UtilsFunc.I18nLogin(i18nkey);
}
