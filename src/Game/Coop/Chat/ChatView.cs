/*
 * Shows the cooperative's chat in a panel that slides in from the side, with the newest row at
 * index 0. OnShow wires the buttons and list handlers, then loads the rows; later chat and
 * cooperative events call Refresh, which redoes the header, takes rows through TakeRows and notes
 * where goods are asked for. OnUpdate compares those places with the visible range to show the
 * jump buttons, and fetches held-back rows once the reader is at the top. RefreshWait runs each
 * second for the request button's countdown.
 */
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The cooperative's chat, beside the map. What is new comes in at the top.</summary>
public sealed class ChatView : LayoutBase
{
    private const float Outside = -780, SlideSeconds = 0.3f, JumpSeconds = 0.5f;
    private const int MostNews = 99;

    public Node transTween, btnInbox;
    public Node objCoopInfo, objNoCoop, btnJoinCoop;
    public CoopBadgeItem objCoopFlag;
    public Label txtCoopName, lbl_nobody;
    public InputField inputField;
    public Node btnSend, btnEmoji;
    public ListView lvChat;
    /// <summary>How much has come in while the player reads older lines.</summary>
    public Node objNew;
    public Label txtNewNum;
    /// <summary>To what somebody asks for above and below.</summary>
    public Node btnGoto, btnGotoPrevious;
    public Node btnRequestHelp, btnRequestHelpCD;
    public Image imgBtnEmoji, imgBtnRequestHelp;
    public Label txtHelpCDValue;
    public ChatMemberTipsItem objVisit;

    // those of its lines that ask for goods, by their places
    private readonly List<int> requests = [];
    private List<StructChatInfo> chatList = [];
    /// <summary>
    /// Set while rows are held back from somebody reading further down; OnUpdate waits on it.
    /// </summary>
    private bool isMissNewMsg;

    private static ChatDataManager Chat => ChatDataManager.Instance;
    private static CoopDataManager Coop => CoopDataManager.Instance;
    private static int Now => TimeManager.Instance.GetServerTime();

    /// <summary>Whether it is there, and not on its way out.</summary>
    public static bool IsOpen { get; private set; }

    [Hears(EventConfig.CLEARMAP)]
    public static void OnClearMap() => GUIManager.Instance.HideLayout(LayoutType.ChatView);

    public override void OnShow()
    {
        EventListener.Get(btnInbox).onClick = static _ => CooperativeView.Show(CooperativeView.Messages);
        EventListener.Get(objCoopInfo).onClick = static _ => CooperativeView.Show();
        EventListener.Get(btnJoinCoop).onClick = static _ => CooperativeView.Show(CooperativeView.Search);
        EventListener.Get(btnSend).onClick = _ => Send();
        EventListener.Get(btnEmoji).onClick = static _ => { if (Coop.IsHaveCoop()) GUIManager.Instance.ShowLayout(LayoutType.ChatEmojiView); };
        EventListener.Get(btnRequestHelp).onClick = _ =>
        {
            GUIManager.Instance.ShowLayout(LayoutType.ChatHelpView);
            MoveTo(0);
        };
        EventListener.Get(btnRequestHelpCD).onClick = static _ => HUDController.Tell("Community_word_151");
        EventListener.Get(objNew).onClick = _ => MoveTo(0);
        // With requests at 2, 9 and 15 and rows 5 to 10 visible, this goes to 2 and the other
        // button to 15. Without a match both searches would give 0, the newest row, but OnUpdate
        // shows each button only when it has a match.
        EventListener.Get(btnGoto).onClick = _ => MoveTo(requests.FindLast(it => it < Seen.offset));
        EventListener.Get(btnGotoPrevious).onClick = _ => MoveTo(requests.Find(it => it >= Seen.offset + Seen.length));
        inputField.Limit = GlobalConfig.Number(GlobalConfig.GetRow("chat_word_limit"));
        lvChat.item_temp.Active = objVisit.Node.Active = false;
        lvChat.getItemCountHandler = () => chatList.Count;
        lvChat.GetItemSizeHandler = index => HeightOf(chatList[index]);
        lvChat.updateItemHandler = (cell, index) => cell.Get<ChatMsgItem>()!.SetData(chatList[index], this);

        Listen(EventConfig.COOMPERATIVE_INFO_UPDATE, Refresh);
        Listen(EventConfig.CHAT_INFO_UPDATE, Refresh);
        Listen(EventConfig.COOMPERATIVE_MESSAGE_INFO, RefreshInbox);
        // The rows themselves have not changed, only the stock shown in them, so the cells are
        // refreshed without taking the rows again.
        Listen(EventConfig.BAG_INFO_UPDATE, () => { if (chatList.Count > 0) lvChat.Refresh(true); });
        Listen(EventConfig.EVENT_UI_DOWN, HideOnMenuTap);
        HideOnMapTap();

        Slide(Outside, 0);
        // The closing is told before the slide starts, so IsOpen is already false while the panel
        // moves out; finish runs when the slide is done.
        before_hide_func = finish =>
        {
            TellOpen(false);
            Slide(0, Outside).OnDone(finish);
        };
        // With no rows TakeRows does not look at the scroll position and takes the whole list,
        // whatever was left from the last showing.
        chatList = [];
        RefreshInbox();
        Refresh();
        lvChat.ResetPosition();
        RefreshWait();
        Every(1, RefreshWait);
        if (Coop.IsHaveCoop() && btnRequestHelp.Active) imgBtnRequestHelp.SetFlashEffect(true, false, 0.3f, 0.1f, 1);
        TellOpen(true);
        if (Coop.IsHaveCoop()) Chat.CheckHelpResLog();
    }

    public override void OnHide()
    {
        CancelCalls();
        Chat.ClearSysChatInfos();
    }

    /// <summary>
    /// The flag is static and outlives the view, so it is lowered here too, without posting the
    /// event.
    /// </summary>
    public override void OnClear() => IsOpen = false;

    /// <summary>
    /// Measured on the template cell, so its cache of text heights serves all rows.
    /// </summary>
    public int HeightOf(StructChatInfo line) => lvChat.item_temp.Get<ChatMsgItem>()!.HeightOf(line);

    /// <summary>Offers a way to whoever has said something.</summary>
    public void ShowVisitTips(Node face, StructChatInfo line) => objVisit.SetData(line.userId, line.userName, face);

    protected override void OnUpdate()
    {
        if (chatList.Count == 0) return;
        var seen = Seen;
        // At offset 0 TakeRows takes the whole list and clears the flag, so this does not repeat
        // at the next update.
        if (isMissNewMsg && seen.offset == 0) Refresh();
        // The places are added in rising order, so the first and last are enough to tell whether
        // any lies above or below.
        btnGoto.Active = requests.Count > 0 && requests[0] < seen.offset;
        btnGotoPrevious.Active = requests.Count > 0 && requests[^1] >= seen.offset + seen.length;
    }

    private RecyclingView.Range<int> Seen => lvChat.GetCurVisiableRange();

    /// <summary>
    /// The assignment inside the argument sets IsOpen before the event goes out, so listeners such
    /// as ChatMenuButton read the new value.
    /// </summary>
    private static void TellOpen(bool is_open) => EventManager.Instance.PostEvent(EventConfig.CHAT_VIEW_SHOW_HIDE, IsOpen = is_open);

    private Tween Slide(float from, float to)
    {
        // A slide still running would go on moving the same node against the new one.
        Tween.Kill(transTween);
        transTween.Rect!.Anchored = new Vector2(from, transTween.Rect.Anchored.Y);
        return Tween.AnchoredX(transTween, to, SlideSeconds);
    }

    private void MoveTo(int row)
    {
        if (chatList.Count > 0) lvChat.MoveToItemPos(row, true, JumpSeconds, true);
    }

    private void Refresh()
    {
        bool is_member = Coop.IsHaveCoop();
        objCoopInfo.Active = lvChat.Node.Active = inputField.Interactable = is_member;
        objNoCoop.Active = !is_member;
        btnJoinCoop.Active = !MapManager.Instance.is_current_visit;
        lbl_nobody.Text = UtilsFunc.I18n(btnJoinCoop.Active ? "ui.chat.nobody" : "ui.chat.nobody.away");
        btnSend.Get<PressFeel>()!.Usable = is_member;
        imgBtnEmoji.SetGreyColor(!is_member);
        if (is_member)
        {
            objCoopFlag.SetData(Coop.GetBadgeAndFlagIDs());
            txtCoopName.Text = Coop.GetClubInfo()!.Name;
            TakeRows();
        }
        else chatList = [];
        // Asked only after TakeRows, which has just marked the rows up to the newest one shown as
        // seen.
        int news = is_member ? Chat.GetNewMessageCount() : 0;
        objNew.Active = news > 0;
        txtNewNum.Text = $"{Math.Min(MostNews, news)}";
        requests.Clear();
        foreach (var (place, line) in chatList.Index())
            if (line.type == ChatRow.Goods) requests.Add(place);
        // OnUpdate returns early on an empty list, so the buttons have to be switched off here.
        btnGoto.Active = btnGotoPrevious.Active = false;
        lvChat.ReloadData();
    }

    /// <summary>Whoever reads older lines keeps them where they are.</summary>
    private void TakeRows()
    {
        isMissNewMsg = false;
        // Away from the top, the list is asked for by the time of the newest row already shown,
        // and the call reports whether anything was missed.
        chatList = chatList.Count > 0 && Seen.offset != 0 ? Chat.GetChatListByStartTimestamp(chatList[0].createTime, out isMissNewMsg) : Chat.GetChatList();
        if (chatList.Count > 0) ChatDataManager.SeeUpTo(chatList[0].createTime);
    }

    private void RefreshInbox() => btnInbox.Active = Coop.new_message;

    private void RefreshWait()
    {
        // Zero or less means a request can be made. Outside a cooperative it is 0, which hides
        // both the button and its countdown.
        int wait = Coop.IsHaveCoop() ? Chat.GetHelpRefreshTime() - Now : 0;
        btnRequestHelp.Active = Coop.IsHaveCoop() && wait <= 0;
        btnRequestHelpCD.Active = wait > 0;
        if (wait <= 0) return;
        // A coefficient below 1 means a buff shortens the wait, and the time is then coloured.
        bool is_shorter = LaboratoryDataManager.Instance.GetBuffCoefByTargetIdFromLabCfg(Cooperatives.Hall, BuffType.TimeReduce, calCurrBuff: true) < 1;
        string time = UtilsFunc.FormatH2M2S2Trim(wait, -1);
        txtHelpCDValue.Text = is_shorter ? $"<color=#8AFF2B>{time}</color>" : time;
    }

    private void Send()
    {
        string text = inputField.Text;
        // what nobody can hear now stays to be sent again
        if (!Coop.IsHaveCoop() || string.IsNullOrWhiteSpace(text) || !Chat.RequestSendChat(text)) return;
        inputField.Text = "";
        Chat.ClearSysChatInfos();
        MoveTo(0);
        inputField.Focus();
    }

    /// <summary>Whoever goes on with the menu is done here.</summary>
    private void HideOnMenuTap(object[] press)
    {
        // Only a press whose hit node lies inside the main menu or the way back home closes the
        // chat; a press that hits nothing does not match the pattern.
        if (press is [PointerEvent { Hit: { } hit }, ..] && (hit.InParents<MainMenuView>() != null || hit.InParents<BackHomeView>() != null)) Hide();
    }
}
