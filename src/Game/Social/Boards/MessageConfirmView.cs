namespace QuayMeadow.Game;

/// <summary>Asks before a letter goes.</summary>
public sealed class MessageConfirmView : LayoutBase
{
    public Node btn_ok, btn_cancel;
    public Label tx_title, tx_desc;

    private Action? funcOK;

    /// <param name="title">in the player's language, like the text</param>
    /// <param name="desc">what is asked</param>
    /// <param name="funcOK">runs after a yes</param>
    /// <param name="destroys">yes is red</param>
    public static void Show(string title, string desc, Action? funcOK, bool destroys = false) =>
        GUIManager.Instance.ShowLayout<MessageConfirmView>(view => view.SetData(title, desc, funcOK, destroys));

    public static void AskToDelete(Action delete) => Show(UtilsFunc.I18n("messageboard.ui.title28"), UtilsFunc.I18n("messageboard.ui.title29"), delete, destroys: true);

    public void SetData(string title, string desc, Action? funcOK, bool destroys = false)
    {
        btn_ok.Get<PressFeel>()!.Destroys = destroys;
        (tx_title.Text, tx_desc.Text) = (title, desc);
        this.funcOK = funcOK;
    }

    public override void OnShow()
    {
        EventListener.Get(btn_cancel).onClick = Hide;
        EventListener.Get(btn_ok).onClick = _ =>
        {
            var answer = funcOK;
            // a second tap while it closes asks for nothing
            funcOK = null;
            Hide();
            answer?.Invoke();
        };
    }
}
