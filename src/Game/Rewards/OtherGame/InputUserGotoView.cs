namespace QuayMeadow.Game;

/// <summary>Sends the player to the other game: the present is for who has been there.</summary>
public sealed class InputUserGotoView : LayoutBase
{
    public Node mask, btn_close, btn_goto;

    public override void OnShow()
    {
        EventListener.Get(mask).onClick = EventListener.Get(btn_close).onClick = Hide;
        EventListener.Get(btn_goto).onClick = _ =>
        {
            InputUserDataManager.GuideToOtherGame();
            Hide();
        };
    }
}
