/*
 * Fills one form for two uses: founding a cooperative, or editing the player's own. SetData must
 * run first, since it sets the mode, copies the present values into a draft and puts name and
 * description straight into their input fields. The buttons and arrows then alter only the draft
 * and redraw it, provided the player's rights allow the change. Nothing reaches the server before
 * the confirm button, which sends either the whole form or just the values that differ from the
 * cooperative's present ones.
 */
using System.Globalization;
using Player;

namespace QuayMeadow.Game;

/// <summary>The form that founds a cooperative, or changes what its members have agreed on.</summary>
public sealed class CoopCreateItem : Component
{
    public InputField club_name, club_desc;
    public CoopBadgeItem badge_item;
    public Node btn_change_flag, btn_language, btn_reserve;
    public StepChoice type, level, display;
    public Label tx_lang, tx_reserve, confirm, cost_create;
    public PressFeel btn_confirm;
    /// <summary>What founding costs.</summary>
    public Node price;
    /// <summary>A name stays.</summary>
    public Node go_lock;

    private CooperativeView main_view;
    private bool is_create;
    // what the form says; its name and description are in their fields
    private Cooperative draft = new();

    private static CoopDataManager Data => CoopDataManager.Instance;
    private static CooperativeConfig Rules => CooperativeConfig.instance!;

    /// <summary>
    /// Worked out anew at each use, so a click is judged by the rights held then. A founder may set
    /// everything.
    /// </summary>
    private CooperativePurviewConfig Rights => is_create ? CoopDataManager.every_right : Data.GetSettingRights();

    /// <param name="view">whose page this is</param>
    /// <param name="is_create">a new cooperative, not the player's own</param>
    public void SetData(CooperativeView view, bool is_create)
    {
        (main_view, this.is_create) = (view, is_create);
        Data.RequestCoopAvatar();
        var now = is_create ? null : Data.GetClubInfo();
        // A separate copy: changes must not touch the cooperative's own data, because Save
        // compares the two to find what to send.
        draft = now == null
            ? new()
            {
                OpenLevel = Rules.min_level, OpenType = Cooperatives.Open, Reserve = Cooperatives.Founder + 1, StatisticsDisplay = true,
                Lang = SettingManager.Instance.CurLanguage.ToString(), BadgeAndFlag = Cooperatives.DefaultBadge,
            }
            : new()
            {
                OpenLevel = now.OpenLevel, OpenType = now.OpenType, Reserve = now.Reserve, StatisticsDisplay = now.StatisticsDisplay, Lang = now.Lang, BadgeAndFlag = now.BadgeAndFlag,
            };
        (club_name.Limit, club_desc.Limit) = (Rules.max_name_lenght, Rules.max_desc);
        (club_name.Text, club_desc.Text) = (now?.Name ?? "", now?.Description ?? "");
        (club_name.Interactable, club_desc.Interactable) = (is_create, Rights.modify_announcement == 1);
        (go_lock.Active, price.Active) = (!is_create, is_create);
        cost_create.Text = Rules.cost.ToString(CultureInfo.InvariantCulture);
        confirm.Text = UtilsFunc.I18n(is_create ? "ui.coop.found" : "ui.coop.save");
        // Send switches the button off, so a form that is filled again has to switch it back on.
        btn_confirm.Usable = true;
        // Only the look changes. The button stays usable, so a click with too little gold still
        // reaches Create, which opens the payment view.
        btn_confirm.face.Get<Image>()!.SetGreyColor(is_create && PlayerDataManager.Instance.GetGoldNum() < Rules.cost);
        Refresh();
    }

    /// <summary>
    /// The handlers read main_view, draft and the rights when they run, so SetData can replace
    /// these without binding anything again.
    /// </summary>
    protected override void OnCreate()
    {
        Allow(btn_change_flag, static it => it.modify_avatar, () => main_view.EditBadge(draft.BadgeAndFlag, badge => Change(() => draft.BadgeAndFlag = badge)));
        Allow(btn_language, static it => it.modify_lang, () => CoopLanguageView.Show(draft.Lang, lang => Change(() => draft.Lang = lang)));
        EventListener.Get(btn_reserve).onClick = _ => CoopReserveSetView.Show(draft.Reserve, post => Change(() => draft.Reserve = post));
        // Goes round in a circle of 0 to 2. Adding 3 keeps the remainder from going negative: from
        // 0 a step of -1 gives (0 - 1 + 3) % 3 = 2, and from 2 a step of 1 gives 6 % 3 = 0.
        type.SetData(step => Step(Rights.modify_status, () => draft.OpenType = (draft.OpenType + step + 3) % 3));
        // Stops at both ends instead of going round; a held arrow keeps stepping, so the limit is
        // needed here too.
        level.SetData(step => Step(Rights.modify_join_level, () => draft.OpenLevel = Math.Clamp(draft.OpenLevel + step, Rules.min_level, Cooperatives.HighestLevel)));
        // There are just two values, so either arrow flips to the other and the direction is
        // ignored.
        display.SetData(_ => Change(() => draft.StatisticsDisplay = !draft.StatisticsDisplay));
        EventListener.Get(club_name.Node).onClick = _ => { if (!is_create) HUDController.Tell("Community_word_21"); };
        EventListener.Get(club_desc.Node).onClick = _ => { if (!club_desc.Interactable) HUDController.Tell("Community_word_130"); };
        EventListener.Get(btn_confirm.Node).onClick = _ => Confirm();
    }

    /// <summary>
    /// Leaves the name and description fields alone, so typed text survives a change to anything
    /// else.
    /// </summary>
    private void Refresh()
    {
        badge_item.SetData(draft.BadgeAndFlag);
        type.Show(Data.SetOpenType(draft.OpenType));
        level.Show(draft.OpenLevel.ToString(CultureInfo.InvariantCulture), draft.OpenLevel <= Rules.min_level, draft.OpenLevel >= Cooperatives.HighestLevel);
        display.Show(UtilsFunc.I18n(draft.StatisticsDisplay ? "Community_word_30" : "Community_word_31"));
        tx_lang.Text = Data.SetLanguageStr(draft.Lang);
        tx_reserve.Text = Data.SetPurviewType(draft.Reserve);
    }

    /// <summary>
    /// Edits of the draft go through here, so that the screen keeps up with it.
    /// </summary>
    private void Change(Action change)
    {
        change();
        Refresh();
    }

    private void Step(int right, Action change)
    {
        if (right == 1) Change(change);
        else HUDController.Tell("Community_word_130");
    }

    private void Allow(Node button, Func<CooperativePurviewConfig, int> right, Action open) => EventListener.Get(button).onClick = _ =>
    {
        if (right(Rights) == 1) open();
        else HUDController.Tell("Community_word_130");
    };

    private void Confirm()
    {
        if (is_create) Create();
        else Save();
    }

    /// <summary>
    /// The first check that fails decides what the player sees, and nothing is sent. Gold equal to
    /// the cost is enough.
    /// </summary>
    private void Create()
    {
        if (string.IsNullOrWhiteSpace(club_name.Text)) HUDController.Tell("Community_word_137");
        else if (PlayerDataManager.Instance.GetGoldNum() < Rules.cost) PaymentView.Show(PaymentView.GoldPage);
        else if (Data.IsHaveFitterWorld(club_name.Text)) HUDController.Tell("Community_word_155");
        else if (Data.IsHaveFitterWorld(club_desc.Text)) HUDController.Tell("Community_word_154");
        else
        {
            // the answer makes the player a member, and the view shows that
            Send("coop_create", new()
            {
                { "name", club_name.Text }, { "des", club_desc.Text }, { "open_type", draft.OpenType }, { "open_level", draft.OpenLevel }, { "lang", draft.Lang },
                { "badge_and_flag", draft.BadgeAndFlag }, { "reserve", draft.Reserve }, { "statistics_display", draft.StatisticsDisplay ? 1 : 0 },
            });
        }
    }

    private void Save()
    {
        if (Data.GetClubInfo() is not { } now) return;
        // the description comes first: it may have commas of its own
        var changes = ((string name, object old, object value)[])
        [
            ("description", now.Description, club_desc.Text),
            ("open_level", now.OpenLevel, draft.OpenLevel),
            ("open_type", now.OpenType, draft.OpenType),
            ("badge_and_flag", now.BadgeAndFlag, draft.BadgeAndFlag),
            ("lang", now.Lang, draft.Lang),
            ("reserve", now.Reserve, draft.Reserve),
            ("statistics_display", now.StatisticsDisplay ? 1 : 0, draft.StatisticsDisplay ? 1 : 0),
        ];
        // Equals compares the boxed numbers by value; != on two objects would compare references
        // and count unchanged numbers as changed.
        changes = [.. changes.Where(static it => !it.old.Equals(it.value))];
        if (changes.Length == 0)
        {
            main_view.SelectPage(CooperativeView.Own);
            return;
        }
        // Both lists keep the same order, which pairs each name with its value: open_type changed
        // to 1 and reserve to 3 give "open_type,reserve" and "1,3".
        string names = string.Join(',', changes.Select(static it => it.name)), values = string.Join(',', changes.Select(static it => it.value));
        Send("coop_edit", new() { { "f", names }, { "v", values } }, main_view.WhileOpen(() => main_view.SelectPage(CooperativeView.Own)));
    }

    /// <summary>The form waits for the answer, and is still there when it is a no.</summary>
    private void Send(string action, Form form, Action? done = null)
    {
        // Off before the request leaves, so a second click cannot send the form twice.
        btn_confirm.Usable = false;
        NetworkManager.Instance.Request(action, form, done, () => btn_confirm.Usable = true);
    }
}
