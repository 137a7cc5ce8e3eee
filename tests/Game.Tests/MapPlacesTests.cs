/*
 * Tests the way between screen, world and cells, and how the map picks a thing, a free place or an
 * id. The picking tests lay several shapes over the world's origin and ask MapManager what lies
 * under that one screen point, so that only drawing order, visibility, kind and the guide arrow
 * decide. Shape gives a placed thing such a body, a square on the layer for map units.
 */
using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class MapPlacesTests() : MapTest(128, 128)
{
    private const int Wren = 101;

    [Fact]
    public void Every_cell_is_found_again_from_its_middle_and_from_its_corner()
    {
        foreach (bool isometric in new[] { true, false })
        {
            Map.GetMapData().isIsometric = isometric;
            for (int x = 0; x < 128; x++)
                for (int y = 0; y < 128; y++)
                {
                    Assert.Equal(new Cell(x, y), Map.World2LogicPos(new(Map.Logic2WorldPos(x + 0.5f, y + 0.5f), 0)));
                    // A corner lies exactly on the border of four cells, so a tiny rounding error
                    // would yield a neighbour. It has to belong to the cell that starts there.
                    Assert.Equal(new Cell(x, y), Map.World2LogicPos(new(Map.Logic2WorldPos(x, y), 0)));
                }
        }
        Assert.Equal(new Vector2(4, -5), Map.Logic2WorldPos(4, 5));
        Map.GetMapData().isIsometric = true;
        // One step in y has length 1 in the world: 0.8824 squared plus 0.4706 squared is 1.
        Assert.Equal((0.88235283f, -0.47058827f), (Map.Logic2WorldPos(0, 1).X, Map.Logic2WorldPos(0, 1).Y));
        // A point a little outside, at x -0.4, still counts as column 0 and not as -1.
        Assert.Equal(new Cell(0, 7), Map.World2LogicPos(new(Map.Logic2WorldPos(-0.4f, 7.5f), 0)));
    }

    [Fact]
    public void A_finger_finds_the_uppermost_thing_that_can_be_seen()
    {
        var (low, high) = (Shape(Put(Oak, 3, 3), 5), Shape(Put(Bush, 4, 4), 9));
        var middle = Camera.Main!.WorldToScreen(Vector2.Zero);
        Assert.Same(high, Map.GetObjectByScreenPos(middle));
        high.SetHideModel(true);
        Assert.Same(low, Map.GetObjectByScreenPos(middle));
        Assert.Null(Map.GetObjectByScreenPos(middle + new Vector2(300, 0)));

        // the arrow has told the player which of them is meant
        high.SetHideModel(false);
        GuideArrow.Show(low, move_camera: false, default);
        // While the arrow points at a thing, that thing wins over whatever is drawn above it, here
        // order 5 over 9.
        Assert.Same(low, Map.GetObjectByScreenPos(middle));
        GuideArrow.Hide(force_hide: true);
        Assert.Same(high, Map.GetObjectByScreenPos(middle));
        high.SetHideModel(true);

        // whoever stands before it and wants nothing is in nobody's way
        var person = Put(Wren, 6, 6, shown: false);
        var actor = new Node("actor", Node.Root).Add<ActorGameObject>();
        actor.Init(person);
        person.mBaseGameObject = actor;
        // Drawn above the oak with 15 against 5, and yet passed over as long as something else
        // lies under the finger.
        Shape(person, 15);
        Assert.Same(low, Map.GetObjectByScreenPos(middle));
        low.SetHideModel(true);
        Assert.Same(actor, Map.GetObjectByScreenPos(middle));
        low.SetHideModel(false);

        var balloon = Shape(Put(Stump, 5, 5), 20);
        // The stump becomes a balloon only after it has been put, since the kind is read from the
        // data at the time of the touch.
        balloon.Data.type = OBJECT_TYPE.BalloonGift;
        Assert.Same(balloon, Map.GetObjectByScreenPos(middle));
    }

    [Fact]
    public void A_finger_reaches_through_a_gap_to_what_shows_there()
    {
        var (clay, reeds) = (Shape(Put(Oak, 3, 3), 5), Put(Bush, 4, 4).mBaseGameObject!);
        var picture = new Node("picture", reeds.Node).Add<SpriteRenderer>();
        // Each row of the silhouette has only its first and last bit set, so the picture is solid
        // at two edges and empty in the middle, where the finger goes.
        picture.Sprite = new()
        {
            Name = "reeds", Texture = Texture.White, Source = new(0, 0, 200, 200), Size = new(200), Silhouette = new([.. Enumerable.Repeat(0x8000_0001, Silhouette.Side)]),
        };
        picture.Node.Layer = MapLayer.MapUnit;
        picture.Node.Add<HitShape>();
        reeds.SetRenderSortingOrder(9);
        picture.Node.Position = default;
        var middle = Camera.Main!.WorldToScreen(Vector2.Zero);
        Assert.Same(clay, Map.GetObjectByScreenPos(middle));
        clay.SetHideModel(true);
        // With nothing else under the finger, the gap counts as the reeds after all.
        Assert.Same(reeds, Map.GetObjectByScreenPos(middle));
    }

    [Fact]
    public void Room_for_a_hen_is_where_no_roof_hides_her()
    {
        Put(House, 10, 10);
        // This cell is not part of the house, which covers x 10 to 11 and y 10 to 12. It lies
        // behind it, though, so another place is given. Eight cells further on the wish itself is
        // returned.
        Cell behind = new(12, 9);
        Assert.NotEqual(behind, Map.GetCanPutPosition(behind, 0, new(1, 1)));
        Assert.Equal(behind + new Cell(8, 0), Map.GetCanPutPosition(behind + new Cell(8, 0), 0, new(1, 1)));
    }

    [Fact]
    public void The_sea_is_where_the_home_island_is_not()
    {
        new Node("land", Node.Root) { Layer = MapLayer.MapBackground }.Add(new HitShape { Points = Square });
        var land = Camera.Main!.WorldToScreen(Vector2.Zero);
        var sea = land + new Vector2(300, 0);
        Assert.False(Map.IsClickSeaByScreenPos(sea, out _));
        // The same point is no sea before this, because only on this map does the question get a
        // yes.
        Map.CurMapId = 1;
        Assert.False(Map.IsClickSeaByScreenPos(land, out _));
        Assert.True(Map.IsClickSeaByScreenPos(sea, out var at));
        Assert.Equal(Camera.Main.ScreenToWorld(sea), new(at.X, at.Y));
    }

    [Fact]
    public void New_ids_fill_gaps_and_new_records_the_places_of_those_that_went()
    {
        Put(Bush, 1, 1, id: 2, shown: false);
        Put(Bush, 2, 1, id: 3, shown: false);
        Assert.Equal(1, Map.GetUniqueID());
        var first = Put(Bush, 3, 1, shown: false);
        // The last thing took the free id 1, so with 1 to 3 in use the next is 4.
        Assert.Equal(4, Map.GetUniqueID());
        Remove(first);
        Put(Bush, 3, 1, id: 50, shown: false);
        // Id 1 was the third to be put. After it has gone, 50 stands third, and the order of the
        // keys is part of what is checked.
        Assert.Equal([2, 3, 50], Map.DictSceneObjData.Keys);
    }

    private static Vector2[] Square => [new(-1, -1), new(1, -1), new(1, 1), new(-1, 1)];

    private static BaseGameObject Shape(BaseGameObjectData data, int order)
    {
        var shown = data.mBaseGameObject!;
        var model = new Node("model", shown.Node) { Layer = MapLayer.MapUnit };
        model.Add(new HitShape { Points = Square });
        model.Add(new SpriteRenderer { Sprite = Sprite.White });
        shown.SetRenderSortingOrder(order);
        return shown;
    }
}
