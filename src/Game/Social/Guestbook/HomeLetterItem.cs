/*
 * Shows one line of the guestbook in a list cell, folded or open. The view keeps which rows are
 * open and how tall they are; the cell asks it by index and sends taps back through Toggle and
 * ShowTips. Likes change the shared message at once through HomeMessageBoardDataManager, and the
 * cell redraws from it. The names of those who like a line are requested on demand and appear when
 * the view reloads its list.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>A line of the guestbook. Unfolded it shows the whole text, and who likes it.</summary>
public sealed class HomeLetterItem : Component
{
    private const float CountSeconds = 2, Rise = 60;

    public AvatarPicture head_portrait_ico;
    public Label name_txt, center_txt, center_min_txt, date_txt, like_nume_txt;
    /// <summary>Shows by how much the likes have changed.</summary>
    public Label praise_add;
    public Node like_user_btn, like_Image, on_like_sprite, in_like_sprite, rect_bg, no_praise;
    public ListView praise_member_list;

    private HomeMessageBoardView view = null!;
    private SocialLikeMessage? message;
    /// <summary>
    /// What the inner list was last filled with; ShowLikers compares both to decide on a reload.
    /// </summary>
    private MessageLikeUserList? likers;
    private int index, shown_likers;
    private bool is_counting;

    /// <summary>
    /// View and index are stored at every call, since a cell may move to another row. Only the
    /// texts wait for another message; height, fold and likers are renewed each time.
    /// </summary>
    public void SetData(SocialLikeMessage message, HomeMessageBoardView view, int index)
    {
        (this.view, this.index) = (view, index);
        // PERF: a list fills its cells at every movement
        if (message != this.message) Fill(message);
        Node.Rect!.SizeDelta = Node.Rect.SizeDelta with { Y = view.SizeOf(index) };
        bool is_open = view.IsOpen(index);
        (rect_bg.Active, center_min_txt.Node.Active) = (is_open, !is_open);
        like_user_btn.Angle = is_open ? 180 : 0;
        if (is_open) ShowLikers();
    }

    protected override void OnCreate()
    {
        praise_add.Node.Active = praise_member_list.item_temp.Active = false;
        praise_member_list.getItemCountHandler = () => shown_likers;
        praise_member_list.updateItemHandler = (cell, place) => cell.Get<HomeMessagePraiseMemberItem>()!.SetData(likers!.MessageLikeUsers[place], view);
        EventListener.Get(like_Image).onClick = _ => OnClickLike();
        // Passing the message lets the tip offer deletion; the faces of those who like a line get
        // only the view.
        EventListener.Get(head_portrait_ico.Node).onClick = _ => view.ShowTips(message!.FromUserId, head_portrait_ico.Node, message);
        EventListener.Get(like_user_btn).onClick = EventListener.Get(Node).onClick = _ => Toggle();
    }

    private void Fill(SocialLikeMessage shown)
    {
        (message, likers) = (shown, null);
        // A count still rising for the previous message would float over this one, and is_counting
        // would block its like button.
        EndCount();
        head_portrait_ico.SetData(shown.FromUserId, shown.Avatar);
        name_txt.Text = UserNames.Of(shown.FromUserId, shown.UserName);
        center_txt.Text = shown.Message;
        center_min_txt.SetTextWithEllipsis(shown.Message.ReplaceLineEndings(" "));
        date_txt.Text = UtilsFunc.GetDateString(shown.CreatedTime, true);
        ShowLikes();
    }

    private void ShowLikes()
    {
        like_nume_txt.Text = $"{message!.LikeCount}";
        (on_like_sprite.Active, in_like_sprite.Active) = (message.IsLike, !message.IsLike);
    }

    private void ShowLikers()
    {
        // Null until the names have been loaded; the count is then 0 and the list stays hidden,
        // even if LikeCount is higher.
        var known = MessageBoardDataManager.Instance.GetPraiseUserList(message!.Id);
        int count = known?.MessageLikeUsers.Count ?? 0;
        no_praise.Active = message.LikeCount == 0;
        praise_member_list.Node.Active = count > 0;
        // The same list object is edited in place when the player likes a line, so the count is
        // compared too: going from 3 to 4 likers must reload although the reference is unchanged.
        if (known == likers && count == shown_likers) return;
        (likers, shown_likers) = (known, count);
        praise_member_list.ReloadData();
    }

    private void Toggle()
    {
        AskForLikers();
        view.Toggle(index);
    }

    private void AskForLikers()
    {
        // Nothing is asked for a line without likes, or when the names are already known.
        if (message!.LikeCount > 0 && MessageBoardDataManager.Instance.GetPraiseUserList(message.Id) == null) HomeMessageBoardDataManager.RequestPraiseUserList(message.Id);
    }

    private void OnClickLike()
    {
        if (Input.IsSecondClick) return;
        // One like at a time: until the number has finished rising, another tap only gets a
        // message.
        if (is_counting)
        {
            HUDController.Tell("homelike.desc19");
            return;
        }
        // Flips IsLike and the count before the server answers, so everything below already reads
        // the new state: a line just liked gives "+1".
        HomeMessageBoardDataManager.Instance.LikeMessages(message!);
        ShowLikes();
        if (rect_bg.Active)
        {
            AskForLikers();
            ShowLikers();
        }
        PraiseAddAni(message!.IsLike ? "+1" : "-1");
    }

    private void PraiseAddAni(string change)
    {
        is_counting = true;
        var number = praise_add.Node;
        number.Active = true;
        praise_add.Text = change;
        praise_add.Colour = praise_add.Colour with { A = 0 };
        number.LocalPosition = like_Image.LocalPosition;
        Tween.LocalMoveY(number, number.LocalPosition.Y + Rise, CountSeconds).OnDone(EndCount);
        // One second in and one second out, so the number has faded when the two-second rise ends
        // and calls EndCount.
        Tween.Fade(praise_add, 1, CountSeconds / 2).OnDone(() => Tween.Fade(praise_add, 0, CountSeconds / 2));
    }

    private void EndCount()
    {
        // The fade runs on the label and the rise on its node, so both have to be stopped.
        Tween.Kill(praise_add);
        Tween.Kill(praise_add.Node);
        is_counting = praise_add.Node.Active = false;
    }
}
