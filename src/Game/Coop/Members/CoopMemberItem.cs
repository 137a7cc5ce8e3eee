using System.Globalization;
using Player;

namespace QuayMeadow.Game;

/// <summary>A member of a cooperative.</summary>
public sealed class CoopMemberItem : Component
{
    public AvatarPicture avatar;
    public Label text_lv, tx_name, tx_purview, help_num;
    /// <summary>Behind the player's own line.</summary>
    public Node go_self;
    /// <summary>The member rows in the regatta. A tap tells so.</summary>
    public Node go_join;

    /// <param name="member">who it is</param>
    /// <param name="card">opens beside the line</param>
    /// <param name="is_own_coop">the player is one of them</param>
    public void SetData(CooperativeMember member, CoopMemberTipsItem card, bool is_own_coop)
    {
        bool is_self = member.UserId == NetworkManager.Instance.UserID;
        avatar.SetData(member.UserId, member.Avatar);
        // the player may have risen since the cooperative was told
        text_lv.Text = (is_self ? PlayerDataManager.Instance.Player!.Level : member.Level).ToString(CultureInfo.InvariantCulture);
        tx_name.Text = UserNames.Of(member.UserId, member.UserName);
        tx_purview.Text = CoopDataManager.Instance.SetPurviewType(member.Purview);
        help_num.Text = UtilsFunc.I18n("Community_word_15", member.HelpCount);
        go_join.Active = member.IsJoinMatch && CoopActivityDataManager.Instance.IsDuringSeason();
        EventListener.Get(go_join).onClick = static _ => HUDController.Tell("ui.coop.rows");
        go_self.Active = is_self;
        EventListener.Get(Node).onClick = _ => card.SetData(member, Node, is_own_coop);
    }
}
