/*
 * Builds an island of 12 x 4 cells from text drawings and JSON, and checks both what comes out and
 * what is said about mistakes. The constructor writes a correct set of sources, anew for each
 * case, as xUnit makes a new instance every time. One test reads the built files back; the other
 * spoils one source by replacing text and looks for the expected line among the problems.
 */
using System.Text;
using QuayMeadow.Engine;
using QuayMeadow.Game;
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder.Tests;

/// <summary>One small island: open ground on the left, an oak under fog, a shore on the right.</summary>
public sealed class MapTests : IDisposable
{
    private readonly ContentFixture content = new();

    public MapTests()
    {
        content.Write("tables/NPC.json", "[]");
        content.Write("tables/MapBuilding.json", """[{ "id": 20200, "name": "", "desc": "", "res_name": [], "icon": [], "size_x": 2, "size_y": 1 }]""");
        content.Write("tables/MapResource.json", """
            [
              { "id": 30001, "name": "", "desc": "", "res_name": [], "icon": [], "size_x": 1, "size_y": 1, "mine_type": 1 },
              { "id": 30012, "name": "", "desc": "", "res_name": [], "icon": [], "size_x": 2, "size_y": 2, "mine_type": 2 },
              { "id": 30110, "name": "", "desc": "", "res_name": [], "icon": [], "size_x": 1, "size_y": 1 },
            ]
            """);
        content.Write("tables/MapChest.json", """[{ "id": 80002, "show_model_id": 3 }]""");
        content.Write("tables/MapChestModel.json", """[{ "id": 3, "name": "", "res_name": [], "icon": [], "size_x": 1, "size_y": 1 }]""");
        content.Write("tables/RiftMap.json", "[]");
        // Ties a letter to a table row. The letter 2 leads to chest 80002, whose show_model_id
        // leads on to model 3.
        content.Write("maps/letters.txt", "g 30001 Tall Grass\nW 30012 Birch, 2x2\np 30110 Piano\n2 80002 Chest\n");
        content.Write("maps/7/settings.json", """{ "bg_camera_color": "102030" }""");
        content.Write("maps/7/terrain.txt", "........~~~~\n........s~~~\n........ss~~\n........s~~~\n");
        // One letter covers 4 x 4 cells, so A lies over columns 4 to 7, counted from 0, with the
        // grass, the chest and the building.
        content.Write("maps/7/fog.txt", ".A~\n");
        content.Write("maps/7/objects.txt", "............\n.WW..g2.....\n.WW.........\n............\n");
        // An entry with a row adds a thing; one without adds to what is drawn at that place, here
        // the chest at 6,1. An id is (y + 1) * 1000 + x, so 2005 is the grass at 5,1. The turned
        // building covers 1 x 2 cells: moved to 5,0 it meets that grass, which is one of the slips
        // below.
        content.Write("maps/7/objects.json", """
            [
              { "row": 20200, "x": 4, "y": 2, "rotate": 1, "can_edit": true },
              { "x": 6, "y": 1, "lock_gameobject_id": 2005 },
            ]
            """);
    }

    public void Dispose() => content.Dispose();

    [Fact]
    public void A_drawn_map_becomes_what_the_game_reads()
    {
        Assert.True(content.Build(), string.Join('\n', content.Last.Problems.Lines));

        var map = Json.Read<MapSaveData>(Encoding.UTF8.GetString(content.Read("SavedMap/scene_map_7")));
        Assert.Equal((12, 4, 7, "102030"), (map.width, map.height, map.scene_id, map.bg_camera_color));
        // The four letters of the birch make one thing, with the id of its upper left cell. The
        // chest has its model as resource_id, and its own row goes into chest_id.
        Assert.Equal(
            [(2001, OBJECT_TYPE.RESOURCE, 30012), (2005, OBJECT_TYPE.RESOURCE, 30001), (2006, OBJECT_TYPE.CHEST, 3), (3004, OBJECT_TYPE.BUILD, 20200)],
            map.obj_json_data.Select(it => (it.id, it.type, it.resource_id)));
        // The entry for the chest names neither the window nor a rotation; these are the values
        // that come out when both are left out.
        Assert.Equal((80002, 2005, true, OBJ_ROTATE.LEFT), (map.obj_json_data[2].chest_id, map.obj_json_data[2].lock_gameobject_id, map.obj_json_data[2].show_lock_task_window, map.obj_json_data[2].rotate));
        // Fog has one byte for each letter, block data one for each cell: the first row is 8 cells
        // of open ground and then 4 of sea.
        Assert.Equal([0, 2, 2], content.Read("SavedMap/fog_data_7"));
        Assert.Equal("000000001111", string.Concat(content.Read("SavedMap/block_data_7")[..12]));
    }

    [Theory]
    [InlineData("terrain.txt", "........s~~~", "........s~~", "terrain.txt:2: has 11 letters, the first line 12")]
    [InlineData("terrain.txt", "........ss~~", "........s?~~", "terrain.txt:3: column 10: there is no ground ?")]
    [InlineData("fog.txt", ".A~", ".A", "fog.txt:1: column 1: fog has a letter for each 4 x 4 of the 12 x 4 cells")]
    [InlineData("objects.txt", ".WW..g2.....\n.WW", ".WW..g2..g..\n.WW", "terrain.txt:2: column 10: 30001 stands on no ground")]
    [InlineData("objects.txt", ".WW..g2.....\n.WW", ".WW..g2.....\n.W.", "objects.txt:2: column 2: W fills 2 x 2 letters")]
    [InlineData("objects.txt", ".WW..g2.....\n.WW", ".WW..gz.....\n.WW", "objects.txt:2: column 7: nothing has the letter z")]
    [InlineData("objects.txt", ".WW..g2.....\n.WW", ".WW..p2.....\n.WW", "fog.txt:1: column 3: nobody can lift this fog")]     // the piano stays for ever
    [InlineData("objects.json", "\"x\": 4, \"y\": 2", "\"x\": 5, \"y\": 0", "terrain.txt:2: column 6: 20200 and 30001 stand on one cell")]
    [InlineData("objects.json", "\"x\": 4, \"y\": 2", "\"x\": 5, \"y\": 1", "objects.json:2: 30001 stands there")]
    [InlineData("objects.json", "\"x\": 6", "\"x\": 7", "objects.json:3: nothing is drawn at 7,1")]
    [InlineData("objects.json", "20200", "20201", "objects.json:2: there is no row 20201")]
    [InlineData("objects.json", "can_edit", "can_edi", "objects.json:2: The JSON property 'can_edi' could not be mapped")]
    public void A_slip_is_told_where_it_is(string file, string from, string to, string mistake)
    {
        string text = File.ReadAllText(content.PathOf($"maps/7/{file}"));
        // Without a match the sources would stay correct and the case would test nothing.
        Assert.Contains(from, text);
        // Replaces every match: ........s~~~ stands in rows 2 and 4, and both lose a letter. The
        // expected line therefore only has to be among the problems.
        content.Write($"maps/7/{file}", text.Replace(from, to));

        Assert.False(content.Build());
        Assert.Contains(content.Last.Problems.Lines, line => line.StartsWith("content/maps/7/" + mistake));
    }
}
