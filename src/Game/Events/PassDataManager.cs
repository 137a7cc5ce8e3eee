using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The season pass and the experience that it gives.</summary>
public sealed class PassDataManager : SessionSingleton<PassDataManager>
{
    /// <summary>Experience that has come, but not yet been seen flying.</summary>
    public int PendingExp { get; set; }

    /// <summary>Point of the map from which it flies; none when zero.</summary>
    public Vector3 outPutPos { get; set; }

    /// <summary>Server time; 0 without a pass.</summary>
    public int FinishTime { get; set; }

    /// <summary>Seconds; -1 without a pass.</summary>
    public int GetPassTimeLeft() => FinishTime == 0 ? -1 : FinishTime - TimeManager.Instance.GetServerTime();
}
