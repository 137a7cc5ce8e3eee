namespace QuayMeadow.Game;

/// <summary>The player chooses a medal for a place on their card.</summary>
public sealed class PlayerInfoMedalView : LooksView
{
    // the place
    private int index;
    // until the answer shows how things stand
    private bool is_changing;

    protected override string HelpKey => "medal.info";

    protected override IEnumerable<Look> All =>
        from it in PlayerDataManager.Instance.medal_list
        let is_locked = !Medals.IsEarned(it)
        select new Look(it.id, it.icon, is_locked ? Medals.HowToEarn(it) : UtilsFunc.I18n(it.desc), is_locked, Medals.IsWorn(it), Medals.IsNew(it));

    public static void Show(int _index) => GUIManager.Instance.ShowLayout<PlayerInfoMedalView>(view => view.index = _index);

    public override void OnShow()
    {
        is_changing = false;
        base.OnShow();
    }

    /// <summary>A medal that is worn already is taken off, wherever that is.</summary>
    protected override void Choose(Look look)
    {
        Medals.Look(look.Id);
        if (is_changing || Input.IsSecondClick) return;
        is_changing = true;
        NetworkManager.Instance.Request("change_medal", new()
        {
            { "id", look.IsWorn ? 0 : look.Id }, { "index", look.IsWorn ? PlayerDataManager.Instance.GetMedalIndex(look.Id) : index },
        }, Answered, Answered);

        void Answered() => is_changing = false;
    }
}
