namespace QuayMeadow.Game;

/// <summary>Explains something, in a text of any length.</summary>
public sealed class HelpView : LayoutBase
{
    /// <summary>Runs each time the view closes, until another help is shown.</summary>
    public Action? HideEvent;

    public Label helpTip;

    /// <param name="text">in the player's language</param>
    /// <param name="callback">runs when the view closes</param>
    public static void Show(string text, Action? callback = null) => GUIManager.Instance.ShowLayout<HelpView>(view =>
    {
        view.setData(text);
        view.HideEvent = callback;
    });

    public void setData(string text) => helpTip.Text = text;

    public override void OnHide() => HideEvent?.Invoke();
}
