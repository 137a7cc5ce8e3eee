namespace QuayMeadow.Game;

/// <summary>Asks before a friendship ends.</summary>
public sealed class FriendDeleteView : LayoutBase
{
    public Node mask, btn_close, btn_delete;

    public static void Show(Action success_fun) => GUIManager.Instance.ShowLayout<FriendDeleteView>(view => EventListener.Get(view.btn_delete).onClick = _ =>
    {
        success_fun();
        view.Hide();
    });

    public override void OnShow() => EventListener.Get(mask).onClick = EventListener.Get(btn_close).onClick = Hide;
}
