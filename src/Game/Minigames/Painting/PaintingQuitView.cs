namespace QuayMeadow.Game;

/// <summary>Asks whoever leaves the easel. The picture waits for them.</summary>
public sealed class PaintingQuitView : LayoutBase
{
    public Node btnYes, btnNo, btn_close, goMask;

    public override void OnShow()
    {
        EventListener.Get(goMask).onClick = EventListener.Get(btn_close).onClick = EventListener.Get(btnNo).onClick = Hide;
        EventListener.Get(btnYes).onClick = _ =>
        {
            Hide();
            GUIManager.Instance.HideLayout(LayoutType.PaintingView);
        };
    }
}
