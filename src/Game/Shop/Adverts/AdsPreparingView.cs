namespace QuayMeadow.Game;

/// <summary>Waits for an advert that somebody else delivers. When none comes in time, the player is paid all the same.</summary>
public sealed class AdsPreparingView : LayoutBase
{
    public Label lbl_time;
    public Node btn_cancel;
    public AdsPrepareingSubView sub_view;

    private Action? on_prepared, on_rewarded, on_cancel;
    private float left_time;
    private int shown;

    private bool IsWaiting => on_prepared != null;

    /// <param name="onPrepared">there is an advert</param>
    /// <param name="onRewarded">there is none, and the player has waited</param>
    /// <param name="onCancel">the player has given up</param>
    public static void Show(Action onPrepared, Action onRewarded, Action onCancel) => GUIManager.Instance.ShowLayout<AdsPreparingView>(view =>
    {
        (view.on_prepared, view.on_rewarded, view.on_cancel) = (onPrepared, onRewarded, onCancel);
        (view.left_time, view.shown) = (GlobalConfig.Number("ads_prepare_time"), -1);
    });

    public override void OnShow()
    {
        sub_view.Node.Active = false;
        EventListener.Get(btn_cancel).onClick = Hide;
    }

    /// <summary>Whatever closes it before anything else has come of it means that the player has given up.</summary>
    public override void OnHide() => Leave(on_cancel);

    protected override void OnUpdate()
    {
        if (!IsWaiting || sub_view.Node.Active) return;
        if (PlatformManager.Instance.PlatformSDK.IsRewardedVideoAvailable)
        {
            Leave(on_prepared);
            Hide();
            return;
        }
        left_time -= Time.Delta;
        int left = Math.Max(0, (int)MathF.Ceiling(left_time));
        if (left != shown) lbl_time.Text = UtilsFunc.formatH2M2S2Timer(shown = left);
        if (left_time <= 0) sub_view.Show(() =>
        {
            Leave(on_rewarded);
            Hide();
        });
    }

    private void Leave(Action? outcome)
    {
        on_prepared = on_rewarded = on_cancel = null;
        outcome?.Invoke();
    }
}

/// <summary>Nobody has an advert: the reward comes without one.</summary>
public sealed class AdsPrepareingSubView : Component
{
    public Node btn_confirm;

    public void Show(Action confirm)
    {
        Node.Active = true;
        EventListener.Get(btn_confirm).onClick = _ =>
        {
            Node.Active = false;
            confirm();
        };
    }
}
