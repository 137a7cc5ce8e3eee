using Player;

namespace QuayMeadow.Game;

/// <summary>The one research of the player: a plant that grows in the potting shed, or stands there ready.</summary>
public sealed class ResearchDataManager : SessionSingleton<ResearchDataManager>
{
    private GraduateInfo? research_info;

    public void UpdateResearchInfo(GraduateInfo data) => research_info = data.IsUnderWay() ? data : null;

    /// <summary>Null when none is under way.</summary>
    public GraduateInfo? GetResearchInfo() => research_info;

    /// <summary>Ice ends the waiting.</summary>
    public void ResearchSpeedUp() => NetworkManager.Instance.Request("graduate_speed");
}
