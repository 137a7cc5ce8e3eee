using Player;

namespace QuayMeadow.Game;

/// <summary>The one research that may be under way.</summary>
public sealed class ResearchDataManager : SessionSingleton<ResearchDataManager>
{
    private GraduateInfo? research_info;

    [Reply("graduate_info", order: 1)]
    public void UpdateResearchInfo(GraduateInfo data) => research_info = data.LeftCost == 0 ? null : data;

    /// <summary>Null when none is under way.</summary>
    public GraduateInfo? GetResearchInfo() => research_info;
}
