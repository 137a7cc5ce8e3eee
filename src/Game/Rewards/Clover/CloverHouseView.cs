using Player;

namespace QuayMeadow.Game;

/// <summary>Five clovers buy the choice between the eggs. The server tells what lay in each of them.</summary>
public sealed class CloverHouseView : LayoutBase
{
    /// <summary>Seconds until the next draw may begin.</summary>
    private const float RestSeconds = 3.5f;

    public Node btnTips, btnDraw, txtSelectOne;
    /// <summary>What it is about, as long as there are no eggs.</summary>
    public Node invitation;
    public Label txtDraw, txtPrice, txtCurNum;
    public Animator bg;
    public CloverHouseItem[] rewards;

    // none while nobody has asked, or the answer is still on its way
    private static LuckyDrawList? lastDrawResult;

    /// <summary>An egg is chosen once for each draw.</summary>
    private bool requestLock;

    private static int Clovers => BagDataManager.Instance.GetItemCountById(ItemIds.Clover);

    [Reply("lucky_draw_list", order: 1)]
    public static void RpCloverDraw(LuckyDrawList data) => lastDrawResult = data;

    public override void OnShow()
    {
        Listen(EventConfig.BAG_INFO_UPDATE, RefreshCloverNum);
        EventListener.Get(btnTips).onClick = static _ => GUIManager.Instance.ShowLayout(LayoutType.CloverHouseTipsView);
        EventListener.Get(btnDraw).onClick = OnClickStartBtn;
        for (int i = 0; i < rewards.Length; i++)
        {
            int index = i;
            EventListener.Get(rewards[i].Node).onClick = _ => RequestDraw(index);
            rewards[i].HideEggs();
        }
        invitation.Active = true;
        txtPrice.Text = $"{CloverRules.Price}";
        GetReady("treasurehouse.draw");
        RefreshCloverNum();
    }

    public override void OnHide() => StopRoutines();

    private void RefreshCloverNum() => txtCurNum.Text = $"{Clovers}/{FriendConfig.Instance!.currency_cap}";

    /// <param name="words">on the button</param>
    private void GetReady(string words)
    {
        requestLock = true;
        btnDraw.Active = true;
        txtSelectOne.Active = false;
        txtDraw.Text = UtilsFunc.I18n(words);
    }

    private void OnClickStartBtn(Node _)
    {
        int lack = CloverRules.Price - Clovers;
        if (lack > 0)
        {
            BuyOrderItemView.Show(ItemIds.Clover, CloverRules.Price, () => BagDataManager.Instance.RequestBuyItem(ItemIds.Clover, lack, null));
            return;
        }
        requestLock = btnDraw.Active = invitation.Active = false;
        txtSelectOne.Active = true;
        bg.Node.Active = false;
        bg.Node.Active = true;    // from its beginning
        for (int i = 0; i < rewards.Length; i++) rewards[i].PlayShowEffect(i);
    }

    private void RequestDraw(int index)
    {
        if (requestLock || !rewards[index].IsUp) return;
        requestLock = true;
        lastDrawResult = null;
        NetworkManager.Instance.Request("lucky_draw", new() { { "index", index } }, WhileOpen(() => PlayResult(index)), WhileOpen(() => GetReady("treasurehouse.draw")));
    }

    private void PlayResult(int chosen)
    {
        txtSelectOne.Active = false;
        After(RestSeconds, () => GetReady("treasurehouse.draw2"));
        for (int i = 0; i < rewards.Length && i < lastDrawResult?.DrawInfoes.Count; i++) rewards[i].PlayResultEffect(lastDrawResult.DrawInfoes[i], i == chosen);
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.clover_house);
    }
}
