using Player;

namespace QuayMeadow.Game;

/// <summary>The daily presents, as the server last told of them.</summary>
public sealed class LoginRewardDataManager : SessionSingleton<LoginRewardDataManager>
{
    private readonly RequestGate gate = new();

    /// <summary>Null until the server has told.</summary>
    public SignInInfo? login_reward_data { get; private set; }

    [Reply("sign_in_info", order: 1)]
    public void OnRpLoginRewardData(SignInInfo data) => login_reward_data = data;

    [ArrivalOffer(order: 30)]
    public bool CheckPopupLoginReward()
    {
        if (StoryDataManager.Instance.IsCurrentStoryPlaying() || login_reward_data == null || IsTotalClaimed()) return false;
        GUIManager.Instance.ShowLayout(LayoutType.LoginRewardView);
        return true;
    }

    /// <summary>Whether the present of today is taken.</summary>
    public bool IsTotalClaimed() => login_reward_data is { SignStatus: SignInInfo.Taken };

    /// <summary>Seconds until the next present.</summary>
    public int GetNextSignRemainTime() => login_reward_data == null ? 0 : Math.Max(0, login_reward_data.NextSignTime - TimeManager.Instance.GetServerTime());

    /// <summary>How many of the series are taken: the next one has this index.</summary>
    public int GetLoginDays() => login_reward_data?.TotalDays ?? 0;

    public int GetLoopID() => login_reward_data?.LoopId ?? 1;

    /// <summary>Takes the present of today.</summary>
    /// <param name="is_double">an advert was watched for it</param>
    public void Claim(bool is_double, Action done, Action refused) => gate.Request("sign_in", new() { { "is_double", is_double ? 1 : 0 } }, done, () =>
    {
        // it may be taken already, in another window of the game
        gate.Request("get_sign_data", null);
        refused();
    });
}
