namespace QuayMeadow.Game;

/// <summary>The dialog of the start scene: the only way to talk to the player before there are views.</summary>
public sealed class StartUpConfirmView : Component
{
    public Label uiTitle = null!, uiTips = null!;
    public Node btn_ok = null!, btn_cancel = null!;

    /// <summary>It stays open, whichever button is pressed.</summary>
    public void Show(string title, string tips, Action ok_handler, Action cancel_handler)
    {
        Node.Active = true;
        uiTitle.Text = title;
        uiTips.Text = tips;
        EventListener.Get(btn_ok).onClick = _ => ok_handler();
        EventListener.Get(btn_cancel).onClick = _ => cancel_handler();
    }

    public void Hide() => Node.Active = false;
}
