/*
 * Shows the text given to SetTipsInfo, and hides itself when objOk is clicked.
 */
namespace QuayMeadow.Game;

/// <summary>Welcomes a new VIP.</summary>
public sealed class SubscribeSuccessView : LayoutBase
{
    public Node objOk;
    public Label lblTips;

    public void SetTipsInfo(string text) => lblTips.Text = text;

    public override void OnShow() => EventListener.Get(objOk).onClick = Hide;
}
