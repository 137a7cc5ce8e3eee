namespace QuayMeadow.Game;

/// <summary>Chooses what a cooperative speaks.</summary>
public sealed class CoopLanguageView : LayoutBase
{
    /// <summary>Named after the languages.</summary>
    public Toggle[] la_items;

    /// <param name="language">the present one</param>
    /// <param name="chosen">gets the new one</param>
    public static void Show(string language, Action<string> chosen) => GUIManager.Instance.ShowLayout<CoopLanguageView>(view => view.SetData(language, chosen));

    private void SetData(string language, Action<string> chosen)
    {
        foreach (var item in la_items)
        {
            string name = item.Node.Name;
            item.SetQuietly(name == language);
            EventListener.Get(item.Node).onClick = _ =>
            {
                chosen(name);
                Hide();
            };
        }
    }
}
