namespace QuayMeadow.Game;

/// <summary>A window with a wheel of prizes, which belongs to a building.</summary>
public abstract class WheelView : LayoutBase
{
    public Node mask, btn_close, btn_tips, btn_go;
    public PrizeWheel wheel;

    protected BaseGameObjectData m_building_data = null!;

    private bool is_turning;

    /// <summary>The key of the text that explains the wheel.</summary>
    protected abstract string Explanation { get; }

    public override void OnShow()
    {
        is_turning = false;
        wheel.rect_arrow.Angle = 0;
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        EventListener.Get(mask).onClick = EventListener.Get(btn_close).onClick = _ => CheckHide();
        EventListener.Get(btn_tips).onClick = _ => HelpView.Show(UtilsFunc.I18n(Explanation));
        EventListener.Get(btn_go).onClick = _ =>
        {
            if (!is_turning) OnGo();
        };
    }

    public override void OnHide()
    {
        StopRoutines();
        wheel.Stop();
        GUIManager.Instance.ShowLayout(LayoutType.MainMenuView);
    }

    /// <summary>Nobody walks away from a turning wheel by accident.</summary>
    public void CheckHide()
    {
        if (!is_turning) Hide();
    }

    protected abstract void OnGo();

    /// <param name="form">What the server must know beside the building.</param>
    /// <param name="result">The slice; -1 until the server has told.</param>
    /// <param name="admired">After the wheel has stood still for some seconds.</param>
    protected void Turn(string action, Form form, Func<int> result, float admireSeconds, Action admired)
    {
        is_turning = true;
        form.Add("map_id", MapManager.Instance.CurMapId);
        form.Add("item_id", m_building_data.id);
        NetworkManager.Instance.Request(action, form, () =>
        {
            if (result() < 0) GiveUp();
        }, GiveUp);
        wheel.Turn(result, () => After(admireSeconds, () =>
        {
            is_turning = false;
            admired();
        }));
    }

    /// <summary>Nobody has drawn anything: it would turn for ever.</summary>
    private void GiveUp()
    {
        is_turning = false;
        Hide();
    }
}
