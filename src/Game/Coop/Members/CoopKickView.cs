/*
 * Names one member and, once confirmed, passes their id to ExitClub, the same call that
 * CoopExitView makes with the player's own id.
 */
namespace QuayMeadow.Game;

/// <summary>Asks before somebody is sent away from the player's cooperative.</summary>
public sealed class CoopKickView : LayoutBase
{
    public Node btn_confirm;
    public AvatarPicture avatar;
    public Label tip;

    public static void Show(int id, string name) => GUIManager.Instance.ShowLayout<CoopKickView>(view => view.SetData(id, name));

    private void SetData(int id, string name)
    {
        // Only the player's own cooperative is searched; whoever is not in it gets avatar 0.
        avatar.SetData(id, CoopDataManager.Instance.GetMemberInfoByID(id)?.Avatar ?? 0);
        tip.Text = UtilsFunc.I18n("Community_word_105", UserNames.Of(id, name));
        EventListener.Get(btn_confirm).onClick = _ =>
        {
            CoopDataManager.Instance.ExitClub(id);
            Hide();
        };
    }
}
