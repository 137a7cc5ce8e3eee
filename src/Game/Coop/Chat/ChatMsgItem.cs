/*
 * Draws one row of the chat, with the same cell reused for different rows as the list scrolls.
 * SetData calls Fill only when the row differs from the one shown, and Fill switches between the
 * notice part and the member part and sets what the row's type needs. The click handlers are wired
 * once in OnCreate and read the line and view fields when pressed, so they act on whatever row the
 * cell shows then. HeightOf is separate from the drawing, because the list needs sizes of rows as
 * well as their cells.
 */
namespace QuayMeadow.Game;

/// <summary>A row of the chat: what somebody says or needs, or a notice.</summary>
public sealed class ChatMsgItem : Component
{
    /// <summary>Of what lies around a text.</summary>
    private const int Frame = 150;

    private const float EmojiMargin = 120;

    public Image bg;
    /// <summary>Behind others, behind the player, and behind notices.</summary>
    public Sprite[] looks;
    public Label createTime, msg;

    public Node objchats;
    public AvatarPicture avatar;
    public Label userName, userPosition;
    public RawImage emojiMsg;
    public Node btnVisit, objRequest, btnRequestNo, btnRequestOK;

    public Node objResHelp;
    public RawImage itemIcon;
    public Slider itemProgress;
    public Label txtProgress, txtNyNum;
    public Node btnHelp;

    public Node objSystem;
    public Image imgIcon;
    public Label txtSysTitle, txtSysValue, txtGotoTips;
    public Node btnSysGoto;

    /// <summary>
    /// Keyed by the text alone, which holds as long as the label's width stays the same.
    /// </summary>
    private readonly Dictionary<string, int> heights = [];
    private StructChatInfo line;
    private ChatView view = null!;
    /// <summary>
    /// The item count last written to txtNyNum; -1 matches no real count, so the first ShowHeld
    /// after a Fill writes the text.
    /// </summary>
    private int held = -1;

    private static int Me => NetworkManager.Instance.UserID;

    /// <summary>How much room a row needs. The texts are measured once.</summary>
    public int HeightOf(StructChatInfo row) => row.type switch
    {
        ChatRow.Text => heights.TryGetValue(row.chatsContent, out int height) ? height : heights[row.chatsContent] = (int)msg.HeightOf(row.chatsContent, msg.Node.Rect!.Size.X) + Frame,
        ChatRow.Help => 210,
        ChatRow.Application => 280,
        ChatRow.Emoji => 320,
        ChatRow.Notice => ChatNotice.All[row.position].Goto == null ? 225 : 292,
        _ => 292,
    };

    /// <summary>
    /// Rows are record structs and compare by value: a reloaded list with an equal row costs no
    /// refill, while a changed helpResNum does. The null check covers the first call, when line
    /// still has its default value.
    /// </summary>
    public void SetData(StructChatInfo row, ChatView view)
    {
        // PERF: a list fills its cells at every movement
        if (row != line || this.view == null) Fill(row, view);
        // The player's own stock is not part of the row, so a change in the bag would go unnoticed
        // by the comparison above.
        if (line.type == ChatRow.Goods) ShowHeld();
    }

    protected override void OnCreate()
    {
        EventListener.Get(avatar.Node).onClick = _ => view.ShowVisitTips(avatar.Node, line);
        EventListener.Get(btnVisit).onClick = _ =>
        {
            view.Hide();
            MapManager.Instance.VisitMap(line.userId);
        };
        EventListener.Get(btnRequestNo).onClick = _ => CoopDataManager.Instance.AgreeJoinClubApply(line.userId, 0);
        EventListener.Get(btnRequestOK).onClick = _ => CoopDataManager.Instance.AgreeJoinClubApply(line.userId, 1);
        EventListener.Get(btnHelp).onClick = _ => Help();
        EventListener.Get(btnSysGoto).onClick = _ =>
        {
            view.Hide();
            if (ChatNotice.All[line.position].Goto is { } window) GUIManager.Instance.ShowLayout(window);
        };
    }

    private void Fill(StructChatInfo row, ChatView shown_in)
    {
        (line, view, held) = (row, shown_in, -1);
        bool is_own = row.userId == Me, is_notice = row.type == ChatRow.Notice;
        // Asked of the view, which also answers the list, so the cell and the space kept for it
        // agree.
        Node.Rect!.SizeDelta = Node.Rect.SizeDelta with { Y = shown_in.HeightOf(row) };
        bg.Sprite = looks[is_notice ? 2 : is_own ? 1 : 0];
        createTime.Text = UtilsFunc.GetDateString(row.createTime, true);
        (objchats.Active, objSystem.Active) = (!is_notice, is_notice);
        if (is_notice)
        {
            // For a notice, position is its index in ChatNotice.All and not a post.
            ShowNotice(ChatNotice.All[row.position]);
            return;
        }
        avatar.SetData(row.userId, row.avatar);
        userName.Text = UserNames.Of(row.userId, row.userName);
        userPosition.Text = CoopDataManager.Instance.SetPurviewType(row.position);
        msg.Text = row.type == ChatRow.Emoji ? "" : row.chatsContent;
        emojiMsg.Node.Active = row.type == ChatRow.Emoji;
        if (row.type == ChatRow.Emoji) ShowEmoji(row.chatsContent, is_own);
        btnVisit.Active = row.type == ChatRow.Help && !is_own;
        objRequest.Active = row.type == ChatRow.Application;
        objResHelp.Active = row.type == ChatRow.Goods;
        if (row.type != ChatRow.Goods) return;
        // An item without an order row counts as 0 wanted, which empties the bar and hides the
        // help button below.
        int wanted = ItemOrderConfig.GetRow(row.helpResID)?.coop_help_num ?? 0;
        itemIcon.SetTexture(ItemConfig.GetRow(row.helpResID)?.icon);
        // The cast avoids whole-number division: 3 given of 4 wanted is 0.75, not 0.
        itemProgress.Value = wanted > 0 ? (float)row.helpResNum / wanted : 0;
        txtProgress.Text = $"{row.helpResNum}/{wanted}";
        btnHelp.Active = !is_own && wanted > 0;
    }

    private void ShowEmoji(string name, bool is_own)
    {
        emojiMsg.SetTexture(ChatEmojiView.Bundle, name);
        var place = emojiMsg.Node.Rect!;
        // The player's own emoji hangs from the right edge and others' from the left, so the
        // margin is -120 or 120 to point inwards.
        place.AnchorMin = place.AnchorMax = place.Pivot = new(is_own ? 1 : 0, 1);
        place.Anchored = place.Anchored with { X = is_own ? -EmojiMargin : EmojiMargin };
    }

    private void ShowNotice(ChatNotice notice)
    {
        imgIcon.SetSprite(ChatNotice.Bundle, notice.Icon);
        txtSysTitle.Text = UtilsFunc.I18n(notice.Title);
        txtSysValue.Text = UtilsFunc.I18n(notice.Text);
        btnSysGoto.Active = notice.Goto != null;
        if (notice.Goto != null) txtGotoTips.Text = UtilsFunc.I18n(notice.GotoText);
    }

    private void ShowHeld()
    {
        int count = BagDataManager.Instance.GetItemCountById(line.helpResID);
        if (count != held) txtNyNum.Text = UtilsFunc.I18n("Community_word_80", held = count);
    }

    /// <summary>Who has none can buy one.</summary>
    private void Help()
    {
        if (Input.IsSecondClick) return;
        // Copied now because Give may run only after a purchase, when this cell may already show
        // another row.
        var (who, item, from) = (line.userId, line.helpResID, itemIcon.Node.Position);
        void Give() => ChatDataManager.Instance.RequestHelpOther(who, item, from);
        if (BagDataManager.Instance.GetItemCountById(item) > 0) Give();
        else BuyOrderItemView.Show(item, 1, () => BagDataManager.Instance.RequestBuyItem(item, 1, Give));
    }
}
