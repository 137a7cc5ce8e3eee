using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server.Tests;

public class EnergyTests : ServerTest
{
    [Theory]
    [InlineData(10, 1000, 1149, 10, 1000)]      // a second before the next point
    [InlineData(10, 1000, 1150, 11, 1150)]
    [InlineData(10, 1000, 1449, 12, 1300)]      // what is on its way is not lost
    [InlineData(59, 1000, 9999, 60, 9999)]      // full
    [InlineData(80, 1000, 9999, 80, 9999)]      // a gift above the maximum stays
    [InlineData(10, 0, 9999, 10, 0)]
    [InlineData(10, 1000, 900, 10, 1000)]       // the clock went back
    public void Energy_comes_back_with_time(int count, int countedAt, int now, int expected, int expectedAt) =>
        Assert.Equal((expected, expectedAt), Energy.CountUp(now, count, countedAt, renew: 150, max: 60));

    [Theory]
    [InlineData(50, 9999, 9999, 90)]      // still a VIP
    [InlineData(50, 9000, 9999, 90)]      // what had come by then stays
    [InlineData(10, 4000, 5200, 43)]      // 25 at the VIPs' pace, 8 at the usual one
    public void Nothing_is_lost_when_the_time_as_a_VIP_ends(int count, int vipEnds, int now, int expected) =>
        Assert.Equal(expected, Energy.CountUp(now, count, 1000, vipEnds, vip: new(120, 90), usual: new(150, 60)).count);

    [Theory]
    [InlineData(-1, 5)]      // a second less of it
    [InlineData(0, 6)]      // the last second of the subscription
    public async Task Subscribers_rest_faster(int left, int energy)
    {
        await Wren.Gets(ItemIds.Energy, -60);
        await Server.DisposeAsync();
        using (var database = Database.Open(Path.Combine(DataFolder, "server.db")))
        {
            var record = Wren.Record;
            record.PowerRefreshTime = 1_800_000_000 - 600;
            record.VipEndTime = 1_800_000_000 + left;
            database.InTransaction(() => database.Run("UPDATE message SET bytes = $0 WHERE user_id = $1 AND name = 'player'", MessageModel.ToBytes(record), Wren.UserId));
        }
        Server = await Start();
        var again = new TestPlayer(Server.ActionUrl) { UserId = Wren.UserId, Token = Wren.Token };
        await again.Gets(ItemIds.Energy, 0);
        Assert.Equal(energy, again.Record.PowerNum);
    }

    [Fact]
    public void Without_a_renewal_time_no_energy_comes_back() => Assert.Equal((10, 1000), Energy.CountUp(9999, 10, 1000, renew: 0, max: 60));
}
