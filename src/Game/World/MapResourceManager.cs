/*
 * Offers one shared instance through which the cooldown of a cleared resource is looked up or
 * skipped by the resource's id.
 */
namespace QuayMeadow.Game;

/// <summary>Resources that grow again after they were cleared.</summary>
public sealed class MapResourceManager
{
    public static MapResourceManager Instance { get; } = new();

    public bool IsResCoolingDown(int id) => throw new NotImplementedException();
    public Player.Infinite? GetResInfoByID(int id) => throw new NotImplementedException();
    public void RequestSkip(int id) => throw new NotImplementedException();
}
