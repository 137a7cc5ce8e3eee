namespace QuayMeadow.Game;

/// <summary>Sends the player to the other game: the present is for who has been there.</summary>
public sealed class InputUserGotoView : LayoutBase
{
    public Node btn_goto;

    public override void OnShow()
    {
        EventListener.Get(btn_goto).onClick = _ =>
        {
            InputUserDataManager.GuideToOtherGame();
            Hide();
        };
    }
}
