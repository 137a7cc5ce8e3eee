/*
 * Tests fog on a map of 20 by 20 cells, which is 5 by 5 tiles of 4 cells each. Things are put at
 * cells, while the fog is asked by tile, so a bush at cell (9, 2) belongs to tile (2, 0). Some
 * tests ask which tiles an opening would reach and what holds it back, others how clouds and
 * things look under thick, thin or opening fog, and the last ones feed in fog data as the server
 * sends it. Thin fog appears only after UpdateFogEdgeEffect has run.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class MapFogTests : MapTest
{
    private readonly MapManager.TriggerParams met = new();
    private readonly List<Cell> opened = [];

    /// <summary>Five tiles square; only the lowest row is open.</summary>
    public MapFogTests() : base(20, 20)
    {
        for (int x = 0; x < 5; x++)
            for (int y = 1; y < 5; y++) Fog.SetFog(x, y, true, false, false);
    }

    [Fact]
    public void An_opening_goes_through_what_is_empty_and_ends_at_what_is_not()
    {
        var bush = Put(Bush, 9, 2);
        Put(Bush, 8, 8);
        // Blocks is indexed x + y * width, so this is water at cell (5, 5), in tile (1, 1).
        Blocks[5 + 5 * 20] = 1;
        foreach (int x in new[] { 12, 16 }) Put(Oak, x, 4);
        var story = Put(Chest, 9, 9);
        (story.task_id, story.trader_id, story.story_id) = (40100, 301, 70020);

        Assert.True(Fog.CheckUnlockFog(bush, met, opened));
        // up to the bush at 2,2; the water at 1,1 and the oak at 3,1 let nothing pass
        Assert.Equal([new(2, 1), new(1, 1), new(3, 1), new(2, 2)], opened);
        // Task and trader ids are gathered in strings with a bar after each id, whereas the story
        // is a single number.
        Assert.Equal(("40100|", $"{story.id}|", 70020), (met.triggered_task_id, met.triggered_trader_id, met.triggered_story_id));
        Assert.Equal(FogGridType.Full, Fog.GetFogGridType(0, 1));
    }

    /// <summary>The oak is nearer, but water lies between; and the stump stays whatever happens.</summary>
    [Fact]
    public void What_keeps_the_fog_over_a_place_is_found_where_its_opening_would_begin()
    {
        Put(Oak, 4, 1);
        Blocks[5 + 5 * 20] = 1;
        Put(Stump, 1, 1);
        var bush = Put(Bush, 9, 2);
        // The oak's tile (1, 0) leads straight into the water at (1, 1). From the bush's tile the
        // way through (2, 1) and (2, 2) is free. An open tile such as (2, 0) has no keeper at all.
        Assert.Equal(bush, Fog.KeeperOf(new(1, 2)));
        Assert.Null(Fog.KeeperOf(new(2, 0)));
    }

    [Fact]
    public void What_waits_for_another_task_keeps_the_fog_only_where_there_is_no_other_way()
    {
        var (gate, bush) = (Put(Oak, 4, 1), Put(Bush, 9, 2));
        gate.lock_task_id = 40102;
        Assert.Equal((bush, true), (Fog.KeeperOf(new(1, 1)), Fog.IsWithinReach(new(1, 1))));
        // Now the bush waits for the gate and the gate for a task, so neither way can be opened at
        // present.
        bush.lock_gameobject_id = gate.id;
        Assert.False(Fog.IsWithinReach(new(1, 1)));
        bush.lock_gameobject_id = 0;
        Fog.GetFogGridData(9, 2)!.UnRegisterObject(bush);
        Assert.Equal((gate, false), (Fog.KeeperOf(new(1, 1)), Fog.IsWithinReach(new(1, 1))));
    }

    [Fact]
    public void A_tile_with_something_left_opens_nothing_beyond_itself()
    {
        var (first, second) = (Put(Bush, 9, 2), Put(Bush, 10, 2));
        Assert.False(Fog.CheckUnlockFog(first, met, opened));
        Assert.Empty(opened);
        // Nothing is removed in between, yet the second bush now counts as the last one: the check
        // itself takes the cleared thing off its tile. Asking twice for the same thing is
        // therefore not neutral.
        Assert.True(Fog.CheckUnlockFog(second, met, opened));
        // Four fogged rows of five tiles.
        Assert.Equal(20, opened.Count);
    }

    [Fact]
    public void Fog_is_thin_beside_open_land_unless_a_building_there_still_waits()
    {
        Put(Lighthouse, 1, 1);
        Fog.UpdateFogEdgeEffect();
        Assert.Equal((FogGridType.Full, FogGridType.Half, FogGridType.Full), (Fog.GetFogGridType(0, 1), Fog.GetFogGridType(1, 1), Fog.GetFogGridType(1, 2)));
        // Beyond the edge a tile counts as fog but has no fog type.
        Assert.True(Fog.IsFog(5, 1) && Fog.IsFog(-1, 0));
        Assert.Equal(FogGridType.None, Fog.GetFogGridType(5, 1));
    }

    [Fact]
    public void Clouds_cover_thick_fog_and_fade_where_it_opens()
    {
        Fog.UpdateFogEdgeEffect();
        // Of 25 tiles, 5 are open and the 5 beside them only thinly fogged, which leaves 15 under
        // clouds.
        Headless.Until(() => Clouds().Count == 15);
        Fog.SetFog(2, 2, false, true, true);
        // Long enough to catch the cloud half faded; ten steps later it must be gone.
        Headless.Step(30);
        var fading = Clouds().Find(it => it.Colour.A < 1)!;
        Assert.InRange(fading.Colour.A, 0.1f, 0.9f);
        Headless.Step(10);
        Assert.Equal(14, Clouds().Count);

        // the farther cloud lies lower
        var clouds = Clouds().OrderBy(it => it.SortingOrder).ToList();
        Assert.True(clouds[0].Node.Position.Y > clouds[^1].Node.Position.Y);
        Assert.InRange(clouds[^1].SortingOrder, 4, 28);
    }

    [Fact]
    public void Things_show_as_much_as_the_fog_lets_them()
    {
        // These stand in tile (0, 2) under thick fog and in (0, 1) and (2, 1) under thin fog. Thin
        // fog shows a bush faintly but hides a chest altogether.
        var (hidden, faint, chest) = (Put(Bush, 1, 9), Put(Bush, 1, 5), Put(Chest, 9, 5));
        Fog.UpdateFogEdgeEffect();
        Grid.Update();
        Assert.True(hidden.mBaseGameObject!.IsHideModel && chest.mBaseGameObject!.IsHideModel);
        Assert.Equal(OBJ_RENDER_STYLE.TRANSPARENT, faint.mBaseGameObject!.render_style);
        Assert.Equal((null, BlockType.Fog, faint), (Grid.GetRegistObj(1, 9), Grid.GetGridBlockType(1, 9), Grid.GetRegistObj(1, 5)));

        Fog.SetFog(0, 2, false, true, false);
        Assert.Equal((false, OBJ_RENDER_STYLE.NORMAL), (hidden.mBaseGameObject.IsHideModel, hidden.mBaseGameObject.render_style));
        // Opening the tile registers the bush on the grid again without another Grid.Update.
        Assert.Same(hidden, Grid.GetRegistObj(1, 9));
    }

    [Fact]
    public void What_is_cleared_while_it_still_appears_stays_faint()
    {
        var bush = Put(Bush, 1, 5).mBaseGameObject!;
        Fog.SetFog(0, 1, false, true, need_fade: true);
        Headless.Step(10);
        // Set while the bush is still fading in. The fade must not run on to full colour and
        // overwrite the faint style.
        bush.SetRenderStyle(OBJ_RENDER_STYLE.TRANSPARENT);
        Headless.Advance(2);
        Assert.Equal(0.5f, bush.Node.InChildren<SpriteRenderer>()!.Colour.A);
    }

    [Fact]
    public void The_server_knows_how_far_the_player_has_come()
    {
        // Zero means open. Seven bytes cover row 0 and the first two tiles of row 1; tiles beyond
        // the data keep their fog.
        Take(new byte[7]);
        Assert.Equal((false, false, true), (Fog.IsFog(0, 1), Fog.IsFog(1, 1), Fog.IsFog(2, 1)));
        // what does not fit changes nothing
        Take(new byte[26]);
        // Without the space these are five characters, which is not valid Base64.
        Fog.UpdateFogFromServer(new() { MapId = 2, FogData = "no fog" }, false);
        Assert.True(Fog.IsFog(2, 1));
    }

    /// <summary>More tiles than the island has now.</summary>
    [Fact]
    public void Who_knows_the_home_island_from_when_its_fog_had_another_shape_keeps_what_was_open()
    {
        var old = new byte[35 * 30];
        // The old data was 35 tiles wide, so this is tile (1, 2). It must be found by the old
        // width, since in rows of five the same index would lie outside the map.
        old[1 + 35 * 2] = 2;
        Fog.UpdateFogFromServer(new() { MapId = MapIds.Home, FogData = Convert.ToBase64String(old) }, false);
        Assert.Equal((true, 1), (Fog.IsFog(1, 2), Fog.GetFogData()!.Count(static it => it != 0)));
    }

    private static void Take(byte[] fog) => Fog.UpdateFogFromServer(new() { MapId = 2, FogData = Convert.ToBase64String(fog) }, false);

    private static List<SpriteRenderer> Clouds()
    {
        List<SpriteRenderer> clouds = [];
        Fog.GetFogRootObj().InChildren(clouds);
        return clouds;
    }
}
