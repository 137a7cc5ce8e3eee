using Player;

namespace QuayMeadow.Game;

/// <summary>The presents of the event that runs, as the server last told of them.</summary>
public sealed class ActivitySignInRewardDataManager : SessionSingleton<ActivitySignInRewardDataManager>
{
    private readonly RequestGate gate = new();

    /// <summary>Null until an event has brought some.</summary>
    public ActivitySignInfo? activity_sign_info { get; private set; }

    public int ActivityId => activity_sign_info?.ActivityId ?? 0;
    public int StartTime => activity_sign_info?.StartTime ?? 0;
    public int EndTime => activity_sign_info?.EndTime ?? 0;
    public int NextSignTime => activity_sign_info?.NextSignTime ?? int.MaxValue;

    /// <summary>The day whose present is the next: 1 is the first.</summary>
    public int TotalDays => activity_sign_info == null ? 0 : activity_sign_info.TotalDays + 1;

    /// <summary>Whether they are there for this player. The last second counts.</summary>
    public bool IsOpen => TimeManager.Instance.GetServerTime() is var now && activity_sign_info != null && StartTime <= now && now <= EndTime
        && PlayerDataManager.Instance.Player?.Level >= ActivitySignInConfig.Level;

    /// <summary>Whether one can be taken now.</summary>
    public bool IsDue => IsOpen && GetNextSignRemainTime() == 0 && TotalDays <= Days.Length;

    /// <summary>The rows of the presents, a day each.</summary>
    public int[] Days => ActivitySignInConfig.GetRow(ActivityId)?.sign_days ?? [];

    [Reply("activity_sign_info", order: 1)]
    public void RpActivitySign(ActivitySignInfo data)
    {
        activity_sign_info = data;
        EventManager.Instance.PostEvent(EventConfig.ACTIVITY_SIGN_INFO);
    }

    /// <summary>Seconds until the next one.</summary>
    public int GetNextSignRemainTime() => activity_sign_info == null ? 0 : Math.Max(0, NextSignTime - TimeManager.Instance.GetServerTime());

    /// <summary>Takes the present of today. The server shows what is in it.</summary>
    public void SendSignIn()
    {
        if (IsDue) gate.Request("act_sign", null);
        else HUDController.Tell("activity.sign.end");
    }

    [ArrivalOffer(order: 20)]
    public bool CheckPopupActivitySignInReward()
    {
        if (StoryDataManager.Instance.IsCurrentStoryPlaying() || !IsDue) return false;
        ActivitySignInRewardView.Show();
        return true;
    }
}
