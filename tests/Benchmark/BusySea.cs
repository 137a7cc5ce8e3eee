/*
 * Waits for the home island, then hands the game a pier with four boats and loads the sea. It is
 * ready once a later poll finds the view shown; begun keeps the pier from being set twice.
 */
using Player;
using QuayMeadow.Game;

namespace QuayMeadow.Benchmark;

/// <summary>The sea with four boats on their way, over the home island.</summary>
internal sealed class BusySea : HomeIsland
{
    private const int Hour = 3600;
    private bool begun;

    public override string Name => "the sea, 4 boats on their way";

    public override bool IsReady
    {
        get
        {
            if (begun || !base.IsReady) return begun && GUIManager.IsShow(LayoutType.MainIsland3DView);
            begun = true;
            int now = TimeManager.Instance.GetServerTime();
            var pier = new Pier { Id = 1, Islands = [1, 2, 5, 6], Chests = { new() { Id = 1, ConfigId = 1 }, new() { Id = 2, ConfigId = 2 } } };
            // The island's number is also the hours left: island 1 is reached in one hour, island
            // 6 in six.
            foreach (int island in pier.Islands) pier.Ships.Add(new() { Id = island, IslandConfigId = island, StartTime = now - Hour, FinishTime = now + Hour * island });
            IslandDataManager.Instance.RpIslandInfos(pier);
            Island3dRoot.Load();
            return false;
        }
    }
}
