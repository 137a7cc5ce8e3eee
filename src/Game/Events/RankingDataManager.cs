namespace QuayMeadow.Game;

/// <summary>The ranking that runs, and the player's place in it.</summary>
public sealed class RankingDataManager : SessionSingleton<RankingDataManager>
{
    private bool is_asking;

    /// <summary>Bundle and asset of what is collected for it; none while no ranking runs.</summary>
    public string[] GetPointIcon() => [];

    /// <summary>One question at a time.</summary>
    public void RequestRankingInfo()
    {
        if (is_asking) return;
        is_asking = true;
        NetworkManager.Instance.Request("rank_info", null, Answered, Answered);

        void Answered() => is_asking = false;
    }
}
