/*
 * Sets ten animals of each of four kinds on the player's cell once the home island is ready, and
 * reports ready in the same poll. Later polls return at the flag, so the herd doesn't grow.
 */
using QuayMeadow.Game;
using QuayMeadow.Shared;

namespace QuayMeadow.Benchmark;

/// <summary>The home island with forty animals, all of them on their way.</summary>
internal sealed class Herd : HomeIsland
{
    private static readonly int[] kinds = [20009, 20010, 20013, 20014];
    private bool isHere;

    public override string Name => "home island, 40 animals walk about";

    public override bool IsReady
    {
        get
        {
            if (isHere || !base.IsReady) return isHere;
            var (map, home) = (MapManager.Instance, MapManager.Instance.CurPlayerGameobject!.GetLogicPosition());
            for (int i = 0; i < 40; i++)
                map.CreateMapGameObject(new() { id = map.GetUniqueID(), type = OBJECT_TYPE.BUILD, resource_id = kinds[i % 4], logic_pos = home }, static it => it?.Appear());
            return isHere = true;
        }
    }
}
