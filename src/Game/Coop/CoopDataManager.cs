using Player;

namespace QuayMeadow.Game;

/// <summary>The player's cooperative. There are none yet, so everybody is without one.</summary>
public sealed class CoopDataManager : SessionSingleton<CoopDataManager>
{
    /// <summary>The player's own, if they are in one.</summary>
    public Cooperative? GetClubInfo() => null;

    public bool IsHaveCoop() => GetClubInfo() is { Id: not 0 };

    /// <summary>Whether a text that others would read has a word in it that nobody may write.</summary>
    public bool IsHaveFitterWorld(string str) => PublicTexts.HasForbiddenWord(str, CooperativeFitterWordConfig.config.Values);
}
