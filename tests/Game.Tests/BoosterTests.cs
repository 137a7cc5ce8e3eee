/*
 * Feeds the laboratory and academy managers small tables and server messages written here, then
 * reads back the factors they give for times and yields. The constructor starts the headless
 * engine, sets the server clock to 1000 and serves the tables through TableHost.ReadFile before it
 * clears the table cache. The reader and the cached rows are static and outlive a test, so Dispose
 * puts in a reader that returns null and clears the cache again.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>What the laboratory and the academy do to times and yields.</summary>
public sealed class BoosterTests : IDisposable
{
    private const int Mill = 20003, Market = 29019;

    public BoosterTests()
    {
        Headless.Start(static () => { });
        TimeManager.Instance.SetServerTime(1000);
        TableHost.ReadFile = static path => path switch
        {
            "GDS/Laboratory.dat" => TableModel.Write(new LaboratoryList
            {
                configs =
                {
                    new() { buff_id = 1, type = (int)BuffType.SpeedUp, value = 25, target = [Mill] },
                    new() { buff_id = 2, type = (int)BuffType.TimeReduce, value = 10, target = [20004, Mill] },
                    new() { buff_id = 3, type = (int)BuffType.OutputBonus, value = 20, target = [Mill] },
                    new() { buff_id = 4, type = (int)BuffType.MarketRest, value = 10, target = [Market] },
                    new() { buff_id = 5, type = (int)BuffType.MarketRest, value = 50, target = [Market] },
                },
            }),
            "GDS/Academy.dat" => TableModel.Write(new Shared.AcademyList { configs = { new() { id = Mill, type = [1, 3, 4], upgrade_value = [5, 5, 25] } } }),
            _ => [],
        };
        Table.ClearAll();
    }

    public void Dispose()
    {
        Session.TearDown();
        TableHost.ReadFile = static _ => null;
        Table.ClearAll();
    }

    [Fact]
    public void Buffs_of_one_building_multiply_until_they_end()
    {
        var laboratory = LaboratoryDataManager.Instance;
        // Buff 3 ends at 1000, which is now, so it no longer counts and the yield stays at 1. The
        // other two multiply: a speed-up of 25 gives 1 / 1.25 = 0.8, a time reduction of 10 gives
        // 1 - 0.1 = 0.9.
        laboratory.RpLaboratoryBuffList(new() { Buffs = { new() { BuffId = 1, EndTime = 1010 }, new() { BuffId = 2, EndTime = 1020 }, new() { BuffId = 3, EndTime = 1000 } } });
        Assert.Equal((0.8f * 0.9f, 1), (laboratory.GetCostTimeReduction(Mill), laboratory.GetOutputBonusByItemID(Mill)));

        TimeManager.Instance.SetServerTime(1010);
        Assert.Equal(2, Assert.Single(laboratory.GetCurActiveBuffs()).BuffId);
        Assert.Equal(0.9f, laboratory.GetCostTimeReduction(Mill));
        // Without calCurrBuff both market rows of the table count, though neither was told of as
        // running: 0.9 * 0.5. With it nothing is left to multiply and the factor is 1.
        Assert.Equal(0.9f * 0.5f, laboratory.GetBuffCoefByTargetIdFromLabCfg(Market, BuffType.MarketRest, calCurrBuff: false));
        Assert.Equal(1, laboratory.GetBuffCoefByTargetIdFromLabCfg(Market, BuffType.MarketRest, calCurrBuff: true));
    }

    [Theory]
    [InlineData(4)]
    [InlineData(4, 5)]
    public void A_wait_of_the_market_grows_by_all_that_could_have_shortened_it_when_any_of_them_ends(params int[] over)
    {
        var market = BusinessmanMarketDataManager.Instance;
        market.RpMarketInfo(new() { Id = 1, BusinessmanCoolingTime = 1100, MarketRefreshTime = 1100 });
        var buffs = new Player.BuffList();
        buffs.Buffs.AddRange(over.Select(static it => new Player.Buff { BuffId = it, EndTime = 1010 }));
        LaboratoryDataManager.Instance.RpLaboratoryBuffList(buffs);
        TimeManager.Instance.SetServerTime(1010);
        // The result is dropped: the call makes the manager look through the buffs at the new
        // time. At 1010 there are 90 seconds left of the wait, and 90 / (0.9 * 0.5) = 200, whether
        // one buff ended or both.
        LaboratoryDataManager.Instance.GetCurActiveBuffs();
        Assert.Equal((1010 + 200, 1100), (market.GetBusinessmanMarketInfo()!.BusinessmanCoolingTime, market.GetBusinessmanMarketInfo()!.MarketRefreshTime));
    }

    [Fact]
    public void The_academy_tells_only_what_has_changed()
    {
        var academy = AcademyDataManager.Instance;
        Assert.Equal((1, 1), (academy.GetAdditionResultTime(Mill, 1), academy.getBuildingLv(Mill)));
        academy.RpAcademyInfos(new() { Academies = { new() { ResourceId = Mill, LevelProductTime = 2 }, new() { ResourceId = 20004, LevelQueue = 1 } } });
        // Two levels of 5 percent each take 10 percent off.
        Assert.Equal(0.9f, academy.GetAdditionResultTime(Mill, 1));

        academy.RpAcademyInfos(new() { Academies = { new() { ResourceId = Mill, LevelGold = 3, LevelProductTime = 2, LevelProductSpeed = 1 } } });
        // One level of speed at 25 adds the factor 1 / 1.25 = 0.8. The building level is one more
        // than the sum of its upgrades: 1 + 3 + 2 + 1 = 7.
        Assert.Equal((0.9f * 0.8f, 1, 7), (academy.GetAdditionResultTime(Mill, 1), academy.GetAdditionResultTime(Mill, 2), academy.getBuildingLv(Mill)));
        Assert.Equal((1.15f, 1), (academy.getBuildingExpAndGoldAdditionValue(Mill, 1), academy.getBuildingExpAndGoldAdditionValue(Mill, 2)));
        // The second message did not name 20004, so its level from the first must still stand.
        Assert.Equal(1, academy.getBuildingUpgradeTypeLv(20004, (int)AcademyUpgrade.Queue));
    }
}
