/*
 * Lets the player type a new name and asks the server for it. Each change of the text goes through
 * onValueChange, which sets the button and the error text; RequestRename then sends the name.
 */
namespace QuayMeadow.Game;

/// <summary>Gives the player another name.</summary>
public sealed class RenameView : LayoutBase
{
    // by what is wrong with a name
    private static readonly string[] problems = ["", "name.long", "name.sensitive", "name.space", "name.continuous.space"];

    public PressFeel btnRename;
    public InputField name_input;
    public Label error_tips;

    private static string CurrentName => PlayerDataManager.Instance.Player?.UserName ?? "";

    public override void OnShow()
    {
        EventListener.Get(btnRename.Node).onClick = _ => RequestRename();
        name_input.Changed = onValueChange;
        name_input.Text = CurrentName;
        // Checks the name that is filled in, so the button and the error text are right before
        // anything is typed.
        onValueChange(CurrentName);
    }

    private void onValueChange(string value)
    {
        int problem = NameCreateHelper.CheckNameLegality(value);
        btnRename.Usable = problem == 0;
        // The result of the check is an index into problems: 0 gives no text, 2 gives
        // "name.sensitive". A new result needs its entry there.
        Say(problems[problem]);
    }

    private void RequestRename()
    {
        string name = name_input.Text;
        if (name == CurrentName) Hide();
        else NetworkManager.Instance.Request("rename", new() { { "new_name", name } }, WhileOpen(Hide), WhileOpen(() => Say("name.repeat")));
    }

    private void Say(string key) => error_tips.Text = key == "" ? "" : UtilsFunc.I18n(key);
}
