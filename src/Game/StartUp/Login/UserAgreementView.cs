namespace QuayMeadow.Game;

/// <summary>The rules that a player agrees to before the first login.</summary>
public sealed class UserAgreementView : LayoutBase
{
    private const string Agreement = "QM_CHECK_USER_AGREEMENT";

    public Node btnClose, btnAgree;
    public UserAgreementItem item_temp;
    public ListView listView;

    public static bool IsAgreed => Prefs.GetInt(Agreement) == 1;

    public override void OnShow()
    {
        EventListener.Get(btnClose).onClick = _ => Answer(0);
        EventListener.Get(btnAgree).onClick = _ => Answer(1);
        item_temp.Show(listView, [.. UserAgreementConfig.config.Values.OrderBy(static row => row.id).Select(static row => (row.value, row.type_id == 1))]);
    }

    public override void OnHide() => EventManager.Instance.PostEvent(EventConfig.USERAGREEMENT_UPDATE);

    /// <summary>Closing it takes back an earlier consent.</summary>
    private void Answer(int agreed)
    {
        Prefs.SetInt(Agreement, agreed);
        Hide();
    }
}
