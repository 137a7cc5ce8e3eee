namespace QuayMeadow.Game;

/// <summary>Asks whoever leaves the easel. The picture waits for them.</summary>
public sealed class PaintingQuitView : LayoutBase
{
    public Node btnYes;

    public override void OnShow() => EventListener.Get(btnYes).onClick = _ =>
    {
        Hide();
        GUIManager.Instance.HideLayout(LayoutType.PaintingView);
    };
}
