using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Windows and icons that show what the player gets, with the few table rows that a test adds.</summary>
public abstract class RewardTest : UiTest
{
    protected RewardTest()
    {
        GDSManager.Clear();
        RoleLevelConfig.Init();
        RoleLevelConfig.config.Add(1, new() { id = 1, energy_max = 60 });
    }

    protected static PlayerDataManager Me => PlayerDataManager.Instance;

    public override void Dispose()
    {
        Table.ClearAll();
        base.Dispose();
    }
}
