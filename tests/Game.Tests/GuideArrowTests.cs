/*
 * Checks the arrow that leads the player to a thing on the map or to a place on the screen: whom
 * it marks, what makes it go, and where it stands when its target is out of sight. Two bare
 * objects, a tree and a rock, serve as targets on a small map that is half fogged. The arrow is
 * shared by the whole interface, so showing it for one target takes it away from another.
 */
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

public sealed class GuideArrowTests : UiTest
{
    private readonly BaseGameObject tree, rock;

    public GuideArrowTests()
    {
        // The map manager has to be there before the fog and the two objects are set up.
        Node.Root.Add<MapManager>();
        // the right half lies under fog
        FogManager.Instance.Init(2, 1, [0, 2]);
        (tree, rock) = (Put(1), Put(5));
    }

    public override void Dispose()
    {
        // The fog belongs to a shared manager and would otherwise reach into the next test.
        FogManager.Instance.Clear();
        base.Dispose();
    }

    private static BaseGameObject Put(int x)
    {
        var data = new BaseGameObjectData { logic_pos = new(x, 0) };
        // Data and object refer to each other, so that a change of the data's position can be
        // followed on the object.
        data.mBaseGameObject = new Node("object", Node.Root).Add<BaseGameObject>();
        data.mBaseGameObject.Init(data);
        return data.mBaseGameObject;
    }

    private static bool IsShown => Gui.guideArrow.Node.Active;

    [Fact]
    public void It_marks_what_it_follows_until_a_touch_or_for_good()
    {
        GuideArrow.Show(tree, true, default);
        GuideArrow.Show(rock, true, default);
        // The second call moves the highlight: the tree loses it in the same moment as the rock
        // gets it.
        Assert.Equal((OBJ_RENDER_STYLE.NORMAL, OBJ_RENDER_STYLE.HIGHLIGHTED), (tree.render_style, rock.render_style));
        Headless.Step();
        var place = Gui.guideArrow.Node.LocalPosition;
        // Only the data moves here; a step later the arrow has to stand at the rock's new place.
        rock.Data.logic_pos = new(6, 1);
        Headless.Step();
        Assert.NotEqual(place, Gui.guideArrow.Node.LocalPosition);
        Assert.Equal(rock.GetUIPosition(false, false, 0), Gui.guideArrow.Node.LocalPosition);

        EventManager.Instance.PostEvent(EventConfig.EVENT_SCENE_TOUCH_DOWN);
        Assert.Equal((false, OBJ_RENDER_STYLE.NORMAL), (IsShown, rock.render_style));

        // With false as the second argument a touch leaves the arrow alone, and it goes only when
        // its target is destroyed.
        GuideArrow.Show(tree, false, default);
        EventManager.Instance.PostEvent(EventConfig.EVENT_SCENE_TOUCH_DOWN);
        Assert.True(IsShown);
        tree.Node.Destroy();
        Headless.Step(2);
        Assert.False(IsShown);
    }

    /// <summary>Over its thing, beside it, and at the edge on the way there.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(0, 8)]
    [InlineData(30, 0)]
    public void It_stays_in_sight_and_costs_no_garbage(float right, float up)
    {
        GuideArrow.Show(tree, false, default);
        var ground = tree.GetBaseWorldPos();
        // Moving the camera left or down puts the tree that far to the right of the middle or
        // above it; 30 to the right takes it out of sight.
        Camera.Main!.Node.Position = new(ground.X - right, ground.Y - up, 0);
        Headless.Step(5);
        var at = Gui.guideArrow.Node.LocalPosition;
        Assert.True(Math.Abs(at.X) <= Gui.canvasScaler.width / 2 && Math.Abs(at.Y) <= Gui.canvasScaler.height / 2, $"{at}");
        Assert.Equal(0, Headless.Garbage(60));
    }

    [Fact]
    public void On_the_screen_it_goes_by_itself_after_its_own_time()
    {
        GuideArrow.Show(default, true, true);
        Headless.Step(180);
        GuideArrow.Show(default, true, true);
        Headless.Step(180);
        // 360 steps after the first call the arrow is still there, because the second call began
        // its time anew. It goes between 180 and 270 steps after that one.
        Assert.True(IsShown);
        Headless.Step(90);
        Assert.False(IsShown);
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void What_lies_under_the_fog_has_markers(bool fog_first, bool arrow)
    {
        UIItemAnimationManager.Instance.PlayPurpleGuideArrow([tree, rock], tree.Data, fog_first);
        Headless.Step(10);
        // Two things are given, but only the fogged one gets a marker. Whether the arrow shows as
        // well depends on the flag.
        Assert.Equal((1, arrow), (Markers(), IsShown));
        Headless.Step(200);
        Assert.Equal(0, Markers());

        static int Markers()
        {
            List<PurpleGuideArrow> markers = [];
            Gui.ugui_cache_root.InChildren(markers);
            return markers.Count;
        }
    }
}
