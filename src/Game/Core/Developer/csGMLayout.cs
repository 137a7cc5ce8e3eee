/*
 * Shows and hides an input field and acts on its line when editing ends. OnInputSubmit gives the
 * line to the first entry of localGmFunctions whose word it begins with, and sends any other line
 * that is not blank to the server. OnCreate sets Instance, which the chat and visit actions use
 * without a check.
 */
namespace QuayMeadow.Game;

/// <summary>A line for developers: words that the game knows act here, all others are the server's. Only developers' games have it.</summary>
public sealed class csGMLayout : Component
{
    public InputField mInput = null!;
    public Node btn_toggle = null!;

    private bool active_self;
    /// <summary>
    /// Id of the running chat timer; -1 means that none runs.
    /// </summary>
    private int timerId = -1;

    public static csGMLayout? Instance { get; set; }

    /// <summary>What begins with the word runs the action, which gets the whole line. Each feature adds its own.</summary>
    public static OrderedDictionary<string, Action<string>> localGmFunctions { get; } = new()
    {
        ["setfog"] = SetFog,
        ["clearfog"] = static _ => FogManager.Instance.ClearAllFog(),
        ["visit"] = Visit,
        ["chat on"] = static _ => Instance!.StartChatting(),
        ["chat off"] = static _ => Instance!.StopChatting(),
        ["triggerstory"] = static line => { if (int.TryParse(line["triggerstory".Length..], out int story)) StoryDataManager.Instance.TriggerStoryByID(story, false, 0); },
        ["show "] = static line => DeveloperLine.Run(line["show ".Length..]),
    };

    public bool activeSelf
    {
        get => active_self;
        set
        {
            active_self = value;
            mInput.Node.Active = value;
            if (value) mInput.Focus();
        }
    }

    public static void ToggleActive()
    {
        if (Instance.Alive()) Instance.activeSelf = !Instance.activeSelf;
    }

    /// <summary>
    /// Set through the property, so the field itself is hidden from the start and not only the flag
    /// cleared.
    /// </summary>
    protected override void OnCreate()
    {
        Instance = this;
        mInput.EndEdit = _ => OnInputSubmit();
        EventListener.Get(btn_toggle).onClick = static _ => ToggleActive();
        activeSelf = false;
    }

    public void OnInputSubmit()
    {
        string line = mInput.Text;
        // Order counts, since the first match ends the search: a word that begins with an earlier
        // one is not reached. Whole words are not asked for, so "visitor 5" goes to Visit too.
        foreach (var (word, action) in localGmFunctions)
        {
            if (!line.StartsWith(word, StringComparison.Ordinal)) continue;
            action(line);
            return;
        }
        if (string.IsNullOrWhiteSpace(line)) return;
        NetworkManager.Instance.Request("gm", new Form { { "gm", line } });
        mInput.Text = "";
    }

    /// <summary>Fills the cooperative's chat, a line a second.</summary>
    private void StartChatting()
    {
        if (!CoopDataManager.Instance.IsHaveCoop()) return;
        // Ends an earlier timer first; its id would be overwritten below and it could no longer be
        // stopped.
        StopChatting();
        timerId = TimerManager.Instance.RepeatCallFunc(static _ => ChatDataManager.Instance.RequestSendChat(
            $"{PlayerDataManager.Instance.Player!.UserName} {TimeManager.Instance.GetServerTime()}"), 1);
    }

    private void StopChatting()
    {
        if (timerId == -1) return;
        TimerManager.Instance.DestroyTimer(timerId);
        timerId = -1;
    }

    private static void SetFog(string line)
    {
        // "setfog 3 4 1" passes column 3, row 4 and true; another fourth word passes false. With
        // fewer words or no numbers nothing happens.
        if (line.Split(' ') is [_, var x, var y, var covered, ..] && int.TryParse(x, out int column) && int.TryParse(y, out int row))
            FogManager.Instance.SetFog(column, row, covered == "1", true, false);
    }

    private static void Visit(string line)
    {
        if (line.Split(' ') is not [_, var user, ..] || !int.TryParse(user, out int id)) return;
        MapManager.Instance.VisitMap(id);
        Instance!.mInput.Text = "";
    }
}
