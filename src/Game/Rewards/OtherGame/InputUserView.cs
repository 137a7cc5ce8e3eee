/*
 * Shows the gift, the task list and the remaining time, all read from InputUserDataManager. OnShow
 * hooks up the list before the first Refersh, which runs again on each INPUT_USER_INFO event.
 * OnUpdate keeps the countdown for registered players and closes the view at zero. A tap on the
 * gift either shakes it and then requests it, or leads an unregistered player to
 * InputUserGotoView.
 */
using System.Collections;

namespace QuayMeadow.Game;

/// <summary>What there is here for playing the maker's other game: a present for who comes there, and tasks.</summary>
public sealed class InputUserView : LayoutBase
{
    private const float Anticipation = 0.5f;

    public Node btn_gift, obj_gift_finish, obj_time;
    public Image img_gift;
    public Label txt_time, txt_user_id;
    public ListView listView;

    private readonly SteadyOrder<int> order = new(static id => id);
    private List<int> tasks = [];
    /// <summary>
    /// The seconds last written to txt_time, so that the text is built only when the number
    /// changes.
    /// </summary>
    private int shown;
    private bool is_opening;

    private static InputUserDataManager Data => InputUserDataManager.Instance;

    public override void OnShow()
    {
        EventListener.Get(btn_gift).onClick = _ => TakeGift();
        listView.getItemCountHandler = () => tasks.Count;
        listView.updateItemHandler = (cell, index) => cell.Get<InputUserTaskItem>()!.SetData(tasks[index]);
        // OnHide can stop TakeSoon during its wait, before it lowers this flag; left up, it would
        // block the gift.
        is_opening = false;
        order.Forget();
        Listen(EventConfig.INPUT_USER_INFO, Refersh);
        Refersh();
    }

    public override void OnHide() => StopRoutines();

    protected override void OnUpdate()
    {
        if (!Data.IsRegister()) return;
        int left = Data.GetFinishTime();
        // GetFinishTime never goes below 0: an end at 1000 with server time 1005 gives 0, not -5.
        if (left == 0) Hide();
        else if (left != shown) txt_time.Text = UtilsFunc.formatH2M2S2Timer(shown = left);
    }

    private void Refersh()
    {
        tasks = order.Of(Data.InputUserTaskIds);
        obj_time.Active = Data.IsRegister();
        txt_user_id.Text = Data.IsRegister() ? UtilsFunc.I18n("input.user.other.userid", Data.OtherGameUserId) : UtilsFunc.I18n("input.user.invitation");
        obj_gift_finish.Active = Data.GiftStatus;
        img_gift.SetGreyColor(Data.GiftStatus);
        listView.ReloadData();
    }

    private void TakeGift()
    {
        if (Data.GiftStatus || is_opening) return;
        if (Data.IsRegister()) StartRoutine(TakeSoon());
        else GUIManager.Instance.ShowLayout(LayoutType.InputUserGotoView);
    }

    private IEnumerator TakeSoon()
    {
        is_opening = true;
        Tween.Shake(btn_gift, 12, Anticipation);
        yield return Wait.Seconds(Anticipation);
        is_opening = false;
        Data.RequestInputGift();
    }
}
