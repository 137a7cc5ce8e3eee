using System.Collections;

namespace QuayMeadow.Game;

/// <summary>The news that players read before they log in. It belongs to no account and outlives a restart.</summary>
public sealed class NoticeDataManager
{
    private RpNotice current_notice;

    public static NoticeDataManager Instance { get; } = new();

    public void OnRpNotice(RpNotice data) => current_notice = data;

    public RpNotice GetNotice() => current_notice;

    public bool IsHaveNotice()
    {
        int now = TimeManager.Instance.GetServerTime();
        return !string.IsNullOrEmpty(current_notice.content) && current_notice.begin_time <= now && now <= current_notice.end_time;
    }

    /// <summary>For patches: whether this device is at home in China.</summary>
    public static bool IsRegionCn() => TimeZoneInfo.Local.BaseUtcOffset == TimeSpan.FromHours(8) && Host.Language is "zh" or "zh-CN" or "zh-Hans";

    /// <summary>Ends with the answer, whatever it is.</summary>
    public IEnumerator RequestNotice()
    {
        bool over = false;
        NetworkManager.Instance.RequestNotice(() => over = true, () => over = true);
        while (!over) yield return null;
    }
}
