namespace QuayMeadow.Game;

/// <summary>The rules that a player agrees to before the first login.</summary>
public sealed class UserAgreementView : LayoutBase
{
    private const string Agreement = "QM_CHECK_USER_AGREEMENT";

    public Node btnClose, btnAgree;
    public UserAgreementItem item_temp;
    public ListView listView;

    public static bool IsAgreed => Prefs.GetInt(Agreement) == 1;

    // what the player was about to do
    private Action? agreed;

    /// <summary>Goes on with a login once the rules are accepted; nobody has to ask for it twice.</summary>
    public static void Require(Action login)
    {
        if (IsAgreed) login();
        else GUIManager.Instance.ShowLayout<UserAgreementView>(view => view.agreed = login);
    }

    public override void OnShow()
    {
        EventListener.Get(btnClose).onClick = _ => Answer(false);
        EventListener.Get(btnAgree).onClick = _ => Answer(true);
        item_temp.Show(listView, [.. UserAgreementConfig.config.Values.OrderBy(static row => row.id).Select(static row => (row.value, row.type_id == 1))]);
    }

    public override void OnHide() => EventManager.Instance.PostEvent(EventConfig.USERAGREEMENT_UPDATE);

    /// <summary>Closing it takes back an earlier consent.</summary>
    private void Answer(bool yes)
    {
        Prefs.SetInt(Agreement, yes ? 1 : 0);
        var login = agreed;
        agreed = null;
        Hide();
        if (yes) login?.Invoke();
    }
}
