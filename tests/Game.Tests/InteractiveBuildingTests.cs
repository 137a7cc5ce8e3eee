/*
 * Checks the rules by which buildings share one stage for music, movement and light. The
 * constructor replaces three tables with small ones of its own, and Stand puts a building from
 * them on the map. A tap starts the steps of a show one after the other as the clock advances, and
 * IsHaveSameFunc tells which of them are running. The shows affect one another across buildings,
 * so the order of taps and waits matters.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Buildings that put on a show.</summary>
public sealed class InteractiveBuildingTests : MapTest
{
    private const int Band = 21008, Organ = 21009, Whistle = 21010;
    private const int Music = 1, Movement = 2, Light = 3;

    public InteractiveBuildingTests() : base(12, 12)
    {
        // The earlier reader is kept, because paths other than these three still go to it.
        var read = TableHost.ReadFile;
        TableHost.ReadFile = path => path switch
        {
            "GDS/MapBuilding.dat" => TableModel.Write(new MapBuildingList { configs = { Player(Band, 1), Player(Organ, 2), Player(Whistle, 3) } }),
            "GDS/Interactive.dat" => TableModel.Write(new InteractiveList
            {
                configs = { new() { id = 1, interactive_que = [1, 2], interval_time = [2] }, new() { id = 2, interactive_que = [1] }, new() { id = 3, interactive_que = [3, 2] } },
            }),
            "GDS/InteractiveType.dat" => TableModel.Write(new InteractiveTypeList
            {
                configs = { new() { id = 1, type = Music, @params = ["waltz"] }, new() { id = 2, type = Movement, @params = ["work*2"] }, new() { id = 3, type = Light, @params = ["0.5"] } },
            }),
            _ => read(path),
        };
        // Drops tables that were read before, so that the next lookup takes the small ones.
        Table.ClearAll();

        static MapBuildingConfig Player(int id, int show) => new() { id = id, type = (int)BuildType.PlayerInteractive, res_name = ["thing", "thing"], interactive_id = show };
    }

    [Fact]
    public void One_show_begins_at_a_time_and_a_tap_ends_what_the_last_began()
    {
        var (band, whistle) = (Stand(Band, 0), Stand(Whistle, 4));
        band.OnClick();
        Assert.Equal((true, false), (band.IsHaveSameFunc(Music), band.IsHaveSameFunc(Movement)));
        whistle.OnClick();
        // The band still has its second step ahead of it, so the tap on the whistle starts
        // nothing.
        Assert.False(whistle.IsHaveSameFunc(Light));
        // 2.2 seconds are just past the interval of two, so the band's show has begun its last
        // step and others may start.
        Headless.Advance(2.2f);
        whistle.OnClick();
        Assert.True(whistle.IsHaveSameFunc(Light));

        band.OnClick();
        Assert.False(band.IsHaveSameFunc(Music));
    }

    [Fact]
    public void Who_begins_the_same_ends_the_whole_show_of_the_other()
    {
        var (band, organ) = (Stand(Band, 0), Stand(Organ, 4));
        band.OnClick();
        Headless.Advance(2.2f);
        organ.OnClick();
        // The organ shares only the music with the band, but the band's movement ends with it.
        Assert.Equal((false, false, true), (band.IsHaveSameFunc(Music), band.IsHaveSameFunc(Movement), organ.IsHaveSameFunc(Music)));
    }

    [Fact]
    public void A_building_that_goes_in_the_middle_of_its_show_leaves_the_stage_to_others()
    {
        var (band, organ) = (Stand(Band, 0), Stand(Organ, 4));
        band.OnClick();
        // The band goes before its second step is due, when it would still keep others from
        // starting.
        Map.DeleteMapGameObject(band.GetID(), now: true);
        organ.OnClick();
        Assert.True(organ.IsHaveSameFunc(Music));
    }

    private BuildInteractiveGameObject Stand(int building, int x)
    {
        var data = Put(building, x, 0, shown: false);
        // Put only makes the data here; this call creates the object that the next lines use.
        Map.CreateMapGameObject(data, null);
        data.mBaseGameObject!.Node.SetParent(Node.Root, false);
        return (BuildInteractiveGameObject)data.mBaseGameObject!;
    }
}
