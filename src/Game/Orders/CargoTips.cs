using System.Numerics;
using Player;

namespace QuayMeadow.Game;

/// <summary>With what a place of a cargo is filled.</summary>
public enum CargoPay { Goods, Gems, Voucher }

/// <summary>
/// Over a place of a ship's or a train's cargo: what it still wants, what that pays, and the ways to fill it. A touch beside it
/// closes it.
/// </summary>
public abstract class CargoTips : Component
{
    public Vector2 sizeTall = new(370, 440), sizeShort = new(370, 370);
    public Node trans_bg;
    /// <summary>Mirrored once more together with the tips, so that what it holds stays upright.</summary>
    public Node obj_reverse;
    public Node btn_deal, btn_free, btn_help, btn_tips, tips, beside;
    public RawImage tex_icon, iconVoucher;
    public Label lbl_num, lbl_gold_num, lbl_exp_num, txtVoucherNum;
    /// <summary>Beside it: tells about the item or the voucher, and leads to where they come from.</summary>
    public StuffTipsItem item_tips;
    public Node item_tips_content;

    private readonly Listening listening = new();
    private OrderHelp place = null!;
    private Vector3 from;

    /// <summary>Whether somebody may still be asked for help with it.</summary>
    protected abstract bool CanAskForHelp { get; }

    /// <summary>From where the pay of what is on its way to the server will fly.</summary>
    protected abstract Queue<Vector3> AnimStartPos { get; }

    /// <summary>Asks the server to load it.</summary>
    /// <param name="pay">goods that the player has, or buys the rest of; or a voucher</param>
    /// <param name="done">called when it is loaded</param>
    protected abstract void Load(CargoPay pay, Action done);

    protected abstract void AskForHelp();

    /// <param name="over">the place's picture</param>
    /// <param name="wanted">what it still wants</param>
    /// <param name="below">opens below the picture, not above it</param>
    /// <param name="gold">what it pays; 0 for what pays none</param>
    /// <param name="exp">the same</param>
    protected void Open(Node over, OrderHelp wanted, bool below, int gold, int exp)
    {
        place = wanted;
        Node.Position = from = over.Position;
        var scale = new Vector2(1, below ? -1 : 1);
        obj_reverse.Scale = scale;
        bool at_home = !MapManager.Instance.is_current_visit;
        btn_help.Active = at_home;
        btn_help.Get<PressFeel>()!.IsGrey = !CanAskForHelp;
        trans_bg.Rect!.Size = btn_help.Active ? sizeTall : sizeShort;
        item_tips.Node.Active = false;

        tex_icon.SetTexture(new BagItemData(wanted.ItemId).icon);
        lbl_gold_num.Node.Parent!.Active = gold > 0;
        lbl_gold_num.Text = $"{gold}";
        lbl_exp_num.Text = $"{exp}";
        iconVoucher.SetTexture(new BagItemData(BagDataManager.VOUCHER_ID).icon);
        ShowHeld();
        TweenHelper.PopIn(Node, scale);
    }

    protected override void OnCreate()
    {
        EventListener.Get(btn_deal).onClick = _ => Deal();
        EventListener.Get(btn_free).onClick = _ => UseVoucher();
        EventListener.Get(btn_help).onClick = _ =>
        {
            if (CanAskForHelp) AskForHelp();
            HUDController.Tell("ui.cargo.asked");
            Close();
        };
        EventListener.Get(tips).onClick = _ => Explain(new BagItemData(place.ItemId), it =>
        {
            Node.InParents<LayoutBase>()?.Hide();
            MapManager.Instance.ItemTipsGoto(it.Id);
        });
        EventListener.Get(btn_tips).onClick = _ => Explain(new BagItemData(BagDataManager.VOUCHER_ID), _ => OpenShop());
        EventListener.Get(beside).onClick = _ => Close();
    }

    protected override void OnEnable() => listening.To(EventConfig.BAG_INFO_UPDATE, _ => ShowHeld());

    protected override void OnDisable() => listening.Stop();

    private static int Held(int item) => BagDataManager.Instance.GetItemCountById(item);

    private void ShowHeld()
    {
        int held = Held(place.ItemId), vouchers = Held(BagDataManager.VOUCHER_ID);
        lbl_num.Text = $"{held}/{place.ItemNum}";
        lbl_num.Colour = held < place.ItemNum ? SettingConfig.Instance.OrderLackColor : SettingConfig.Instance.FullColor;
        SkipItem.ShowCount(txtVoucherNum, vouchers, 1, "<color=#8AFF2B>{0}</color>");
    }

    private void Explain(BagItemData item, Action<BagItemData> lead)
    {
        item_tips.SetData(item, null);
        EventListener.Get(item_tips.btn_goto).onClick = _ => lead(item);
        // towards the middle of the screen
        var scale = new Vector2(GUIManager.Instance.ugui_cache_root.ToLocal(new(Node.Position.X, Node.Position.Y)).X > 0 ? -1 : 1, 1);
        item_tips_content.Scale = scale;
        TweenHelper.PopIn(item_tips.Node, scale);
    }

    private void Deal()
    {
        Close();
        if (Held(place.ItemId) >= place.ItemNum) Send(CargoPay.Goods);
        else BuyOrderItemView.Show(place.ItemId, place.ItemNum, () => Send(CargoPay.Gems));
    }

    private void UseVoucher()
    {
        if (Held(BagDataManager.VOUCHER_ID) == 0)
        {
            OpenShop();
            return;
        }
        Close();
        Send(CargoPay.Voucher);
    }

    private void Send(CargoPay pay)
    {
        bool pays_gold = lbl_gold_num.Node.Parent!.Active;
        // one at a time is on its way: what still lies there was refused
        AnimStartPos.Clear();
        AnimStartPos.Enqueue(from);
        Load(pay, () =>
        {
            if (!AnimStartPos.TryDequeue(out var picture)) return;
            if (pays_gold) UIItemAnimationManager.Instance.PlayClaimRewardsAnim(new BagItemData(ItemIds.Gold), picture);
            UIItemAnimationManager.Instance.PlayClaimRewardsAnim(new BagItemData(ItemIds.Exp), picture);
        });
    }

    private void OpenShop()
    {
        Close();
        PaymentView.Show(PaymentView.GemPage);
    }

    private void Close() => Node.Active = false;
}
