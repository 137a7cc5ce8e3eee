using Player;

namespace QuayMeadow.Game;

/// <summary>What there is to do with a member.</summary>
public sealed class CoopMemberTipsItem : Component
{
    /// <summary>How far above or below the middle of the list it may open.</summary>
    private const float Reach = 150;

    public Label tx_name;
    /// <summary>For oneself.</summary>
    public Node btn_avatar;
    /// <summary>For others.</summary>
    public Node go_home, go_change, kick;

    /// <param name="member">whose card it is</param>
    /// <param name="beside">what was tapped</param>
    /// <param name="is_own_coop">the player is in the same cooperative</param>
    public void SetData(CooperativeMember member, Node beside, bool is_own_coop)
    {
        bool is_self = member.UserId == NetworkManager.Instance.UserID;
        var rights = CoopDataManager.Instance.GetMyselfRights();
        tx_name.Text = UserNames.Of(member.UserId, member.UserName);
        btn_avatar.Active = is_self;
        go_home.Active = !is_self;
        go_change.Active = !is_self && is_own_coop && rights.appoint.Contains(member.Purview);
        kick.Active = !is_self && is_own_coop && rights.kick_out.Contains(member.Purview);
        Bind(btn_avatar, static () => PlayerInfoView.Show(0));
        Bind(go_home, () =>
        {
            MapManager.Instance.VisitMap(member.UserId);
            GUIManager.Instance.HideLayout(LayoutType.CooperativeView);
        });
        Bind(go_change, () => CoopPurviewView.Show(member));
        Bind(kick, () => CoopKickView.Show(member.UserId, member.UserName));

        // it may be closing from the line before
        Node.Active = false;
        Node.Position = Node.Position with { Y = beside.Position.Y };
        Node.Rect!.Anchored = Node.Rect.Anchored with { Y = Math.Clamp(Node.Rect.Anchored.Y, -Reach, Reach) };
        Node.Active = true;
    }

    private void Bind(Node button, Action action) => EventListener.Get(button).onClick = _ =>
    {
        Node.Get<TipsItemAnimation>()!.CloseAniamtion();
        action();
    };
}
