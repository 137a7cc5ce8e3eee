/*
 * Counts the likes that have come since the button last told of them. Refresh compares the known
 * counts with the number stored under ShownLikes, stores the new total and lets NewAdd show the
 * difference on a badge. The mark for news is stored too and lasts until a click, while a reward
 * that can be claimed is news by itself.
 */
namespace QuayMeadow.Game;

/// <summary>The player's letters on the message boards, and how many like them. It is there where a board is.</summary>
[MenuButton("btn_message_board", MenuPlace.People, 3, Layout = nameof(MainMenuMessageBoardBtn))]
public sealed class MainMenuMessageBoardBtn : MenuButton
{
    /// <summary>How many likes the button has told of.</summary>
    public const string ShownLikes = "TOTAL_PRAISE_COUNT";

    private const string HasNewLikes = "MESSAGE_BOARD_BTN_SHOW";
    private const float BadgeWidth = 88.56f, SlideSeconds = 0.5f, ShowSeconds = 2;

    public Label text_total, text_new_add;
    public Node rect_new_add;

    private Sequence? _new_adding_seq;

    public override string[] RefreshAfter => [EventConfig.MESSAGE_PRAISE_UPDATE, EventConfig.MESSAGE_BOARD_TOTAL_INFO];

    protected override bool IsOpen => MessageBoardDataManager.shouldShowMsgBtn;
    protected override bool HasNews => UtilsFunc.GetInt(HasNewLikes) == 1 || MessageBoardDataManager.Instance.IsCanClaimReward();

    public override void Refresh()
    {
        var data = MessageBoardDataManager.Instance;
        // The larger of the two counts holds. With 40 shown and counts of 45 and 43, add is 5 and
        // 45 is stored. Before the server has told, both are 0 and add is -40: nothing is stored,
        // and the label stays at 40.
        int shown = UtilsFunc.GetInt(ShownLikes), add = Math.Max(data.GetCurrentPraiseNum(), data.GetMessageTotalPraiseNum()) - shown;
        if (add > 0)
        {
            UtilsFunc.SetInt(HasNewLikes, 1);
            UtilsFunc.SetInt(ShownLikes, shown + add);
            NewAdd(add);
        }
        text_total.Text = MessageBoardDataManager.PraiseNumFormat(shown + Math.Max(0, add));
        base.Refresh();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        rect_new_add.Active = false;
    }

    protected override void OnClick()
    {
        // Cleared before Refresh, which sets it again if more likes have come meanwhile.
        UtilsFunc.SetInt(HasNewLikes, 0);
        MessageStatisticsView.Show();
        Refresh();
    }

    /// <summary>A badge slides out, tells how many there are, and slides back.</summary>
    private void NewAdd(int addCount)
    {
        text_new_add.Text = $"+{MessageBoardDataManager.PraiseNumFormat(addCount)}";
        // A badge still on its way is stopped first, or its last step would hide the new one too
        // early.
        _new_adding_seq?.Kill();
        rect_new_add.Active = true;
        rect_new_add.Rect!.SizeDelta = rect_new_add.Rect.SizeDelta with { X = 0 };
        _new_adding_seq = new Sequence().Append(Tween.Width(rect_new_add, BadgeWidth, SlideSeconds)).Interval(ShowSeconds)
            .Append(Tween.Width(rect_new_add, 0, SlideSeconds)).Call(() => rect_new_add.Active = false);
    }
}
