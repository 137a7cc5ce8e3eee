namespace QuayMeadow.Game;

/// <summary>News of the operator: a title and a text of any length.</summary>
public sealed class NoticeView : LayoutBase
{
    public Node btn_ok;
    public UserAgreementItem item_temp;
    public ListView listView;

    /// <summary>Shows the notice of the moment.</summary>
    /// <param name="shown">called when it is open</param>
    public static void ShowCurrent(Action? shown = null) => GUIManager.Instance.ShowLayout<NoticeView>(view =>
    {
        var notice = NoticeDataManager.Instance.GetNotice();
        view.SetData(notice.title ?? "", notice.content ?? "");
        shown?.Invoke();
    });

    public void SetData(string title, string content) => item_temp.Show(listView, [(title, true), (content, false)]);

    public override void OnShow() => EventListener.Get(btn_ok).onClick = Hide;
}
