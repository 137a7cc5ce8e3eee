namespace QuayMeadow.Game;

/// <summary>The one dialog for questions and errors. Asked again while it is open, it shows the new question.</summary>
public sealed class ConfirmView : LayoutBase
{
    /// <summary>The order of almost every dialog: above all other views.</summary>
    public const int Top = 10001;

    private const int Guide = 201;

    public Node mask, btn_close, btn_ok, btn_cancel, img_cost_gem, tips_sprite;
    public Label lbl_title, lbl_desc, lbl_btn_ok, lbl_btn_cancel;
    public RawImage tips_tex;

    private Action? func_ok, func_cancel;
    private bool effectOnOK;

    public override bool IsStaticDepth => true;

    /// <summary>Before there are views only failures are told, in the start scene's own dialog.</summary>
    /// <param name="title">already in the player's language, like the other texts</param>
    /// <param name="tips">what is asked or told</param>
    /// <param name="spr">show the dialog's own picture instead of an icon</param>
    /// <param name="funcOK">runs while the dialog closes; what it asks in turn is shown after that</param>
    /// <param name="oneBtn">nothing to choose: no cancel button</param>
    /// <param name="btnOK">empty for the usual word</param>
    /// <param name="btnCancel">empty for the usual word</param>
    /// <param name="funcCancel">runs for the cancel and the close button, and for a click beside the dialog</param>
    /// <param name="icon">bundle and asset of the picture; null for the guide's portrait</param>
    /// <param name="show_gem">marks the OK button as one that costs gems</param>
    /// <param name="end_gold_effect">gold flies from the picture after OK</param>
    /// <param name="soring_order">see <see cref="Top"/></param>
    /// <param name="destroys">OK is red: what it takes away doesn't come back</param>
    public static void Show(string title, string tips, bool spr, Action? funcOK, bool oneBtn, string? btnOK, string? btnCancel,
        Action? funcCancel, string[]? icon, bool show_gem, bool end_gold_effect, int soring_order, bool destroys = false)
    {
        if (!GUIManager.Instance.IsInit)
        {
            StartUp.Instance?.TellFailure(tips);
            return;
        }
        if (string.IsNullOrEmpty(btnOK)) btnOK = UtilsFunc.I18n(oneBtn ? "ui.ok" : "ui.yes");
        if (string.IsNullOrEmpty(btnCancel)) btnCancel = UtilsFunc.I18n("ui.no");
        GUIManager.Instance.ShowLayout<ConfirmView>(view =>
            view.SetData(title, tips, spr, funcOK, oneBtn, btnOK, btnCancel, funcCancel, icon, show_gem, end_gold_effect, soring_order, destroys));
    }

    /// <summary>Tells something that leaves no choice.</summary>
    /// <param name="title">already in the player's language, like the text</param>
    /// <param name="text">what is told</param>
    /// <param name="answered">runs however the dialog is closed</param>
    public static void Tell(string title, string text, Action? answered = null) =>
        Show(title, text, true, answered, true, null, null, answered, null, false, false, Top);

    /// <summary>Asks for a yes or a no.</summary>
    /// <param name="title">already in the player's language, like the other texts</param>
    /// <param name="text">the question</param>
    /// <param name="ok">runs after a yes</param>
    /// <param name="refused">runs after anything else</param>
    /// <param name="yes">the word on the OK button, if not "yes"</param>
    /// <param name="no">the word on the other one, if not "no"</param>
    /// <param name="destroys">see <see cref="Show"/></param>
    public static void Ask(string title, string text, Action ok, Action? refused = null, string? yes = null, string? no = null, bool destroys = false) =>
        Show(title, text, false, ok, false, yes, no, refused, null, false, false, Top, destroys);

    public void SetData(string title, string tips, bool spr, Action? funcOK, bool oneBtn, string btnOK, string btnCancel,
        Action? funcCancel, string[]? icon, bool show_gem, bool end_gold_effect, int soring_order, bool destroys = false)
    {
        lbl_title.Text = title;
        // a ribbon without a word looks torn off
        lbl_title.Node.Parent!.Active = title != "";
        lbl_desc.Text = tips;
        lbl_btn_ok.Text = btnOK;
        lbl_btn_cancel.Text = btnCancel;
        btn_ok.Get<PressFeel>()!.Destroys = destroys;
        btn_cancel.Active = !oneBtn;
        img_cost_gem.Active = show_gem;
        func_ok = funcOK;
        func_cancel = funcCancel;
        effectOnOK = end_gold_effect;
        tips_sprite.Active = spr;
        tips_tex.Node.Active = !spr;
        if (!spr && (icon ?? NPCConfig.GetRow(Guide)?.icon_round.ToArray()) is [var bundle, var asset, ..]) tips_tex.SetTexture(bundle, asset);
        SetOrder(soring_order);
    }

    public override void OnShow()
    {
        EventListener.Get(mask).onClick = EventListener.Get(btn_close).onClick = EventListener.Get(btn_cancel).onClick = _ => OnClickCancel();
        EventListener.Get(btn_ok).onClick = _ => OnClickOK();
    }

    public void OnClickOK()
    {
        bool pays = func_ok != null && effectOnOK;
        var picture = tips_tex.Node.Position;
        Answer(func_ok);
        if (pays) UIItemAnimationManager.Instance.PlayClaimRewardsAnim(new BagItemData(ItemIds.Gold), picture);
    }

    public void OnClickCancel() => Answer(func_cancel);

    private void Answer(Action? action)
    {
        // a second tap while the dialog closes must not buy a second time
        func_ok = null;
        func_cancel = null;
        // first, so that the next question is not the one that it closes
        Hide();
        action?.Invoke();
    }

    private void SetOrder(int order)
    {
        List<Canvas> canvases = [];
        Node.InChildren(canvases, inactive: true);
        foreach (var canvas in canvases) canvas.Order = order;
    }
}
