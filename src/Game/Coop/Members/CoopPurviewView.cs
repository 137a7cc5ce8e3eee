/*
 * Show hands a member to SetData, which fills the labels, decides which posts are on offer and
 * preselects the current one through Choose. A tap on a toggle runs Choose again, which binds the
 * confirm button to that post. Give then sends the post and closes the view. Posts count from 1 in
 * the order of the toggles, so purviews[0] stands for post 1.
 */
using System.Globalization;
using Player;

namespace QuayMeadow.Game;

/// <summary>Gives a member of the player's cooperative another post.</summary>
public sealed class CoopPurviewView : LayoutBase
{
    public AvatarPicture avatar;
    public Label tx_name, tx_pos, tx_lv;
    /// <summary>What the chosen post may do.</summary>
    public Label tx_rights;
    /// <summary>From the highest post on.</summary>
    public Toggle[] purviews;
    public PressFeel btn_confirm;
    public Node btn_kick;

    private CooperativeMember member = new();

    private static CoopDataManager Data => CoopDataManager.Instance;

    public static void Show(CooperativeMember member) => GUIManager.Instance.ShowLayout<CoopPurviewView>(view => view.SetData(member));

    private void SetData(CooperativeMember member)
    {
        this.member = member;
        avatar.SetData(member.UserId, member.Avatar);
        tx_name.Text = UserNames.Of(member.UserId, member.UserName);
        tx_pos.Text = Data.SetPurviewType(member.Purview);
        tx_lv.Text = member.Level.ToString(CultureInfo.InvariantCulture);
        btn_kick.Active = Data.GetMyselfRights().kick_out.Contains(member.Purview);
        EventListener.Get(btn_kick).onClick = _ =>
        {
            Hide();
            CoopKickView.Show(member.UserId, member.UserName);
        };
        int own = Data.GetMyselfPurview();
        for (int i = 0; i < purviews.Length; i++)
        {
            // Declared inside the loop so that each handler keeps its own number; capturing i
            // would give them all its final value.
            int post = i + 1;
            // A lower number is a higher post: someone other than the founder with own = 2 is
            // offered 3 and up.
            purviews[i].Node.Active = own == Cooperatives.Founder || own < post;
            EventListener.Get(purviews[i].Node).onClick = _ => Choose(post);
        }
        Choose(member.Purview);
    }

    private void Choose(int post)
    {
        for (int i = 0; i < purviews.Length; i++) purviews[i].SetQuietly(i + 1 == post);
        tx_rights.Text = UtilsFunc.I18n($"ui.coop.rights.{post}");
        // The member's present post cannot be confirmed, so the button starts out unusable.
        btn_confirm.Usable = post != member.Purview;
        EventListener.Get(btn_confirm.Node).onClick = _ =>
        {
            // nobody could take that one back
            if (post == Cooperatives.Founder) ConfirmView.Ask(Data.SetPurviewType(post), UtilsFunc.I18n("ui.coop.post.handover", UserNames.Of(member.UserId, member.UserName)), () => Give(post), destroys: true);
            else Give(post);
        };
    }

    private void Give(int post)
    {
        Data.ChangeMemberPost(member.UserId, post);
        Hide();
    }
}
