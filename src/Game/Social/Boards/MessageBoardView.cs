/*
 * Draws the letters of one board and lets the player write one or ask for others. SetData picks
 * the board and requests letters when none are held; MESSAGE_BOARD_INFO runs Refresh, which hands
 * the letters to the places in letters_arr. TurnPage sets is_refresh, so the next Refresh slides
 * the old letters off. OnUpdate counts down from the time in over_refresh_time and fades the
 * refresh button out when the wait begins and in when it ends.
 */
namespace QuayMeadow.Game;

/// <summary>A message board with a handful of letters on it.</summary>
public sealed class MessageBoardView : LayoutBase
{
    private const float FadeSeconds = 0.4f;

    public Node btn_help;
    public MessageBoardLetterItem[] letters_arr;
    /// <summary>For a letter in one's own words, and for a ready sentence.</summary>
    public Node btn_free, btn_fast;
    public Node btn_refresh;
    public CanvasGroup btn_refresh_canvas;
    public Label tx_free, tx_fast, tx_refresh_time;

    // the last one: seconds until others can be asked for, as they are shown
    private int board_id, over_refresh_time, cooling;
    // the letters that come next turn the page
    private bool is_refresh;

    private static MessageBoardDataManager Data => MessageBoardDataManager.Instance;
    private string RefreshTimeKey => $"message_board_refresh_time{board_id}";

    public static void Show(int board_id) => GUIManager.Instance.ShowLayout<MessageBoardView>(view => view.SetData(board_id));

    public void SetData(int board_id)
    {
        // Set before the next line, since RefreshTimeKey is made from it: board 7 keeps its time
        // under message_board_refresh_time7, apart from other boards.
        this.board_id = board_id;
        over_refresh_time = UtilsFunc.GetInt(RefreshTimeKey);
        if (!Data.IsHaveCurrentBoardInfo(board_id)) MessageBoardDataManager.RequestRefreshMessage(board_id);
        Refresh();
    }

    public override void OnShow()
    {
        is_refresh = false;
        btn_refresh.SetButtonEffect(true, false);
        EventListener.Get(btn_help).onClick = static _ => HelpView.Show(UtilsFunc.I18n("messageboard.ui.title14"));
        EventListener.Get(btn_free).onClick = _ => MessageEditView.Show(board_id);
        EventListener.Get(btn_fast).onClick = _ => MessageTemplateView.Show(board_id);
        EventListener.Get(btn_refresh).onClick = _ => TurnPage();
        Listen(EventConfig.MESSAGE_BOARD_INFO, Refresh);
    }

    /// <summary>Pip's letter is for those who have not been here.</summary>
    public override void OnHide() => MessageBoardDataManager.SaveOpenBoardID(board_id);

    public void Refresh()
    {
        int state = Data.CurrentMessageState(board_id);
        tx_free.Text = UtilsFunc.I18n(state == MessageBoardDataManager.FreeMessage ? "messageboard.ui.title6" : "messageboard.ui.title5");
        tx_fast.Text = UtilsFunc.I18n(state == MessageBoardDataManager.TemplateMessage ? "messageboard.ui.title6" : "messageboard.ui.title4");
        var letters = letters_arr.Select((_, index) => Data.GetCurrentBoardMessageByIndex(board_id, index)).ToArray();
        if (is_refresh)
        {
            // one after the other, in any order; the player's own stays
            int[] turns = [.. Enumerable.Range(0, letters.Count(static it => it != null && !MessageBoardDataManager.IsOwn(it))).Shuffle()];
            int turned = 0;
            for (int i = 0; i < letters.Length; i++)
                if (letters[i] is { } letter && !MessageBoardDataManager.IsOwn(letter)) letters_arr[i].RefreshBoard(turns[turned++]);
        }
        // Must come after the RefreshBoard calls: they copy the letter a place still holds to the
        // page that slides off, and SetData replaces it. Three letters by others get the turns 0,
        // 1 and 2, which wait 0.1, 0.4 and 0.7 seconds.
        for (int i = 0; i < letters.Length; i++) letters_arr[i].SetData(letters[i], is_refresh);
        is_refresh = false;
    }

    protected override void OnUpdate()
    {
        // With a wait of 30 seconds begun at 1000, the time 1010 leaves 20; after 1030 the
        // difference is negative and becomes 0.
        int left = Math.Max(0, MessageBoardDataManager.GetMessageBoardRefreshCD() + over_refresh_time - TimeManager.Instance.GetServerTime());
        if (left == cooling) return;
        // True when the wait begins or ends, not at the seconds between, so the fade is not
        // started again while the number runs down.
        if (left > 0 != cooling > 0) OfferRefresh(left == 0);
        cooling = left;
        tx_refresh_time.Text = left > 0 ? UtilsFunc.formatH2M2S2Timer(left - 1) : "";
    }

    private void OfferRefresh(bool offered)
    {
        btn_refresh.SetButtonEffect(offered, false);
        btn_refresh_canvas.Alpha = offered ? 0 : 1;
        // Active in both cases, since a button that goes must still be seen while it fades.
        btn_refresh.Active = true;
        var fade = Tween.Fade(btn_refresh_canvas, offered ? 1 : 0, FadeSeconds).Ease(Ease.Linear);
        if (!offered) fade.OnDone(() => btn_refresh.Active = false);
    }

    private void TurnPage()
    {
        MessageBoardDataManager.RequestRefreshMessage(board_id);
        is_refresh = true;
        over_refresh_time = TimeManager.Instance.GetServerTime();
        UtilsFunc.SetInt(RefreshTimeKey, over_refresh_time);
    }
}
