/*
 * Fills three packs from the payment rows and plays what follows a purchase or a free claim.
 * Either way the taken pack reports to OnTaken, which stores the new count and, while the window
 * is shown, starts TurnOver. That routine plays the pack's turn, then unlocks the next pack or,
 * after the last one, fades to the whole picture. OnShow undoes what an earlier run left behind.
 */
using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Three packs, one after the other. Their backs make a picture, and behind that waits a last reward.</summary>
public sealed class TripleGiftView : GiftView
{
    private const float FadeSeconds = 0.6f;

    public Label lbl_title, lbl_desc;
    public MainMenuGoldGemObj obj_gem;
    public TripleGiftItemAdd[] add_script_items;
    public CanvasGroup canvas_grp_root, canvas_grp_final;
    public RawImage img_final;
    public Node mask, btn_take;
    /// <summary>Takes all touches while a pack turns over.</summary>
    public Node block;

    private static TripleGiftDataManager Data => TripleGiftDataManager.Instance;

    protected override int EndTime => Data.GetData()?.EndTime ?? 0;

    public override void OnShow()
    {
        base.OnShow();
        block.Active = canvas_grp_final.Node.Active = false;
        canvas_grp_root.Node.Active = true;
        canvas_grp_root.Alpha = 1;
        if (!Data.NowIsTripleGift())
        {
            HUDController.Tell("Purchase.text.04");
            Hide();
            return;
        }
        (lbl_title.Text, lbl_desc.Text) = (Data.Title(), Data.Desc());
        img_final.SetTexture(Data.Icon());
        var rows = Data.GetPayments();
        for (int i = 0; i < add_script_items.Length; i++)
        {
            // Both callbacks need their own copy: i is shared by the whole loop and stands at the
            // array's length when they run.
            int place = i;
            Gifts[i].SetData(rows[i], ShowTip, () => OnTaken(place));
            add_script_items[i].SetData(i, () => OnTaken(place));
        }
        Listen(EventConfig.PLAYER_INFO_UPDATE, obj_gem.Refresh);
        obj_gem.Refresh();
    }

    public override void OnHide()
    {
        StopRoutines();
        base.OnHide();
    }

    private void OnTaken(int place)
    {
        // Places count from 0, so taking place 1 stores 2. This comes before the isShow check, so
        // the count is kept even if the window has closed.
        Data.SetBuyCount(place + 1);
        if (Data.IsFinish()) Data.RequestLastReward();
        if (!isShow) return;
        block.Active = true;
        // in line behind the window that shows what was in it
        GUIManager.Instance.ShowLayout<TripleGiftView>(view => view.StartRoutine(view.TurnOver(place)));
    }

    private IEnumerator TurnOver(int place)
    {
        while (GUIManager.IsShow(LayoutType.ClaimRewardsView)) yield return null;
        yield return add_script_items[place].BuyAnim();
        // BuyAnim refreshes only the pack that turned; the others are refreshed here so that the
        // next one loses its lock.
        if (Data.IsFinish()) yield return LastAnim();
        else foreach (var pack in add_script_items) pack.Refresh();
        block.Active = false;
    }

    /// <summary>The picture is whole, and a tap takes what it promises.</summary>
    private IEnumerator LastAnim()
    {
        canvas_grp_final.Node.Active = true;
        canvas_grp_final.Alpha = 0;
        // Not yielded, so both fades run side by side.
        Tween.Fade(canvas_grp_final, 1, FadeSeconds);
        yield return Tween.Fade(canvas_grp_root, 0, FadeSeconds);
        canvas_grp_root.Node.Active = false;
        EventListener.Get(btn_take).onClick = EventListener.Get(img_final.Node).onClick = EventListener.Get(mask).onClick = _ => TakeLast();
    }

    private void TakeLast()
    {
        Data.RequestLastReward(static () => ClaimRewardsView.Show(Data.LastReward(), allInPrize: true));
        Hide();
    }
}
