namespace QuayMeadow.Game;

/// <summary>Beside somebody's face in the chat: the way to their island, or to the player's own card.</summary>
public sealed class ChatMemberTipsItem : Component
{
    public Label txtName;
    public Node btnVisit, btnAvatar;

    public void SetData(int user_id, string name, Node face)
    {
        bool is_own = user_id == NetworkManager.Instance.UserID;
        if (is_own && MapManager.Instance.is_current_visit) return;
        txtName.Text = UserNames.Of(user_id, name);
        (btnVisit.Active, btnAvatar.Active) = (!is_own, is_own);
        EventListener.Get(btnVisit).onClick = _ => MapManager.Instance.VisitMap(user_id);
        EventListener.Get(btnAvatar).onClick = _ =>
        {
            Node.Get<TipsItemAnimation>()!.CloseAniamtion();
            PlayerInfoView.Show(0);
        };
        // it may be closing from the line before
        Node.Active = false;
        Node.Position = Node.Position with { Y = face.Position.Y };
        Node.Active = true;
    }
}
