using Player;

namespace QuayMeadow.Game;

/// <summary>The maker's other game: whether the player has been there, and what they get here for what they have done there.</summary>
public sealed class InputUserDataManager : SessionSingleton<InputUserDataManager>
{
    private const string Scheme = "quellpath://", GameId = "3";

    private static bool is_popup_show;

    private readonly Dictionary<int, InputUserTask> input_user_tasks = [];
    /// <summary>What the server offers; null until it has told, and everything is.</summary>
    private HashSet<int>? listed;

    private readonly RequestGate gate = new();
    private InputUserInfo info = new();

    /// <summary>Who the player is over there.</summary>
    public long OtherGameUserId => info.RemotePlayerId;

    /// <summary>Whether the present for the first visit is taken.</summary>
    public bool GiftStatus => info.GiftStatus;

    public int FinishTime => info.FinishTime;

    /// <summary>The rows of the tasks: first those that can be cashed in, last those that have been.</summary>
    public IEnumerable<int> InputUserTaskIds => InputUserTaskConfig.config.Values
        .Where(row => row.invalid == 0 && listed?.Contains(row.id) != false).Select(static row => row.id)
        .OrderBy(id => GetTask(id).ReceivedStatus).ThenByDescending(id => GetTask(id).FinishStatus).ThenBy(static id => id);

    [Reply("InputUserInfo", order: 1)]
    public void RpInputUserInfo(InputUserInfo data)
    {
        info = data;
        Tell();
    }

    [Reply("InputUserTasks", order: 2)]
    public void RpInputUserTasks(InputUserTasks data)
    {
        listed ??= [];
        foreach (var task in data.input_user_task)
        {
            input_user_tasks[task.ConfigId] = task;
            listed.Add(task.ConfigId);
        }
        Tell();
    }

    [Reply("InputUserTask", order: 3)]
    public void RpInputUserTask(InputUserTask data)
    {
        input_user_tasks[data.ConfigId] = data;
        Tell();
    }

    /// <summary>Whether the other game wants players.</summary>
    public bool IsOpen() => info.Status != InputUserInfo.Closed;

    /// <summary>Whether the player is one of them.</summary>
    public bool IsRegister() => info.Status == InputUserInfo.Registered;

    /// <summary>Whether there is still something to be had.</summary>
    public bool IsOnOffer => IsOpen() && !(IsRegister() && GetFinishTime() < 1);

    /// <summary>Seconds for which tasks count.</summary>
    public int GetFinishTime() => FinishTime == 0 ? 0 : Math.Max(0, FinishTime - TimeManager.Instance.GetServerTime());

    public InputUserTask GetTask(int id) => input_user_tasks.GetValueOrDefault(id) ?? new InputUserTask { ConfigId = id };

    public void RequestInputGift() => gate.Request("input_user_gift", []);

    /// <param name="task_id">what the task is called there</param>
    public void RequestInputUserTask(int task_id) => gate.Request("input_user_task", new() { { "task_id", task_id } });

    /// <summary>Invites the player, once since the program started.</summary>
    [ArrivalOffer(order: 50)]
    public bool CheckPopupInputUser()
    {
        if (is_popup_show || !IsOnOffer || StoryDataManager.Instance.IsCurrentStoryPlaying()) return false;
        is_popup_show = true;
        GUIManager.Instance.ShowLayout(LayoutType.InputUserView);
        return true;
    }

    public static void OpenOtherGame()
    {
        if (!PlatformManager.Instance.PlatformSDK.OpenAppByScheme(Scheme)) HUDController.Tell("ui.inputuser.notinstalled");
    }

    /// <summary>Shows where to get the other game, which will ask on this device who plays here.</summary>
    public static void GuideToOtherGame() => App.RequestCrossStoragePermission(UtilsFunc.I18n("ui.inputuser.getpermission"), static is_granted =>
    {
        string page = GlobalConfig.GetRow("other_game_url")?.value ?? "";
        if (!is_granted) HUDController.Tell("ui.inputser.nopermission");
        // nobody would read it
        else if (page == "") HUDController.Tell("ui.inputuser.notinstalled");
        else if (CrossStorage.Sets(["oldGameId", "oldPlayerId"], [GameId, $"{PlayerDataManager.Instance.Player!.UserId}"])) Host.OpenUrl(page);
        else HUDController.Tell("ui.inputuser.unwritten");
    });

    private static void Tell() => EventManager.Instance.PostEvent(EventConfig.INPUT_USER_INFO);
}
