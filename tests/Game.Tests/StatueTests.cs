/*
 * Opens the trimming view on a statue that has just been built, turns its wheels or takes its
 * gifts, and compares three things: the view, the data in TrimmingManager and the sprites on the
 * statue. The constructor logs in, rises to level 16 and hides the level-up view, which would
 * otherwise stay open over the map. Saving and claiming go through the server, so tests wait for
 * the manager's data before they look at the statue.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The player dresses a statue in what was found, with the real server.</summary>
public sealed class StatueTests : IDisposable
{
    private const int Founder = 21007, GullWings = 10700, Smile = 10703, Hat = 10705, ShellStand = 10708;

    private readonly GameFixture game = new();

    public StatueTests()
    {
        game.Login().RiseTo(16);
        GameFixture.Enter();
        GUIManager.Instance.HideLayout(LayoutType.LevelUpView);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void It_wears_what_is_tried_on_and_kept_and_its_mark_goes_with_the_last_new_piece()
    {
        var statue = game.Build(Founder);
        game.Give(GullWings, 1);
        Headless.Until(static () => Node.FindActive("hud_trimming") != null);

        statue.mBaseGameObject!.OnClick();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.TrimmingView));
        var view = GUIManager.Live<TrimmingView>()!;
        // Wheel 0 holds cloaks as well as wings. Place 3 is a cloak the player does not own: it is
        // shown on the figure but blocks saving. Place 1 then swaps it for the wings, which were
        // given.
        Turn(view, 0, 3);
        Assert.Equal((false, true), (view.IsCanSave(), view.cloak_imag.Node.Active));      // not found yet
        Turn(view, 0, 1);
        // level 16 has brought a smile and a hat
        Turn(view, 1, 1);
        Turn(view, 2, 1);
        Assert.Equal((true, false), (view.wing_imag.Node.Active, view.cloak_imag.Node.Active));
        Headless.Tap("save_btn");
        Headless.Until(() => TrimmingManager.Instance.GetPlayerTrimming(statue.id) != null);
        // The pieces are kept in the order of the wheels, 0 to 2.
        Assert.Equal([GullWings, Smile, Hat], TrimmingManager.Instance.GetPlayerTrimming(statue.id)!.ItemIds);
        Assert.Equal(("10700", "10705"), (Worn(statue, "wing"), Worn(statue, "cap")));

        view.Hide();
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.TrimmingView));
        // The mark over the statue is looked for only after the view has closed and the map has
        // had some frames to update.
        Headless.Step(30);
        Assert.Null(Node.FindActive("hud_trimming"));
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void A_stand_flies_from_its_gift_to_the_statue()
    {
        var statue = game.Build(Founder);
        game.Give(GullWings, 1);
        statue.mBaseGameObject!.OnClick();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.TrimmingView));
        var view = GUIManager.Live<TrimmingView>()!;
        Headless.Step(30);

        EventListener.Get(view.trimming_gift_bag_item[0].Node).onClick!(view.Node);
        // The gift is claimed under index 2, and this happens some time after the click, so the
        // wait gets a higher limit than usual.
        Headless.Until(static () => TrimmingManager.Instance.ClaimedIndexs.Contains(2), 300);
        // The stand is in the bag and also in use, though no wheel was turned and nothing was
        // saved by hand.
        Assert.Equal((1, ShellStand), (BagDataManager.Instance.GetItemCountById(ShellStand), TrimmingManager.Instance.GetPedestalIndex(Founder)));
        Assert.Equal((true, false), (view.trimming_gift_bag_item[0].tick_obj.Active, view.foundation_tip_bg.Active));
        Assert.Equal("10708", Worn(statue, "pedestal"));
    }

    [Fact]
    public void Quick_hands_take_one_gift_after_the_other()
    {
        var statue = game.Build(Founder);
        foreach (int piece in (int[])[GullWings, 10701, 10702, 10704, 10706]) game.Give(piece, 1);
        int gems = PlayerDataManager.Instance.GetGemNum();
        statue.mBaseGameObject!.OnClick();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.TrimmingView));
        Headless.Step(60);
        var view = GUIManager.Live<TrimmingView>()!;
        Headless.Tap(Headless.PointOf(view.trimming_gift_bag_item[0].Node));
        // Eight frames between taps are too few for a reward to arrive, so all of them are in the
        // air together when they are counted below. A claim must not block or swallow the next
        // one.
        foreach (var gift in view.trimming_ordinary_gift_bag_item.Where(static it => it.Node.Active))
        {
            Headless.Tap(Headless.PointOf(gift.Node));
            Headless.Step(8);
        }
        List<RewardItem> flying = [];
        GUIManager.Instance.HUDController.FrontPanel.InChildren(flying, inactive: false);
        Assert.Equal(["x500", "x5", "x1", "x10", "x3"], flying.Select(static it => it.txtNum.Text));
        // Six claims are expected, one from the first tap and the rest from the loop, although
        // only five amounts fly as RewardItem.
        Headless.Until(static () => TrimmingManager.Instance.ClaimedIndexs.Count == 6);
        Assert.Equal(gems + 15, PlayerDataManager.Instance.GetGemNum());
    }

    /// <summary>
    /// Goes through each row of the table and pairs the choices of a slot with that slot's default.
    /// A default among the choices would be a piece that changes nothing when it is put on.
    /// </summary>
    [Fact]
    public void No_piece_is_what_a_bare_statue_shows_anyway() => Assert.All(TrimmingConfig.config.Values,
        static row => Assert.All(row.trimming_ids.Zip(row.default_ids), static slot => Assert.DoesNotContain(slot.Second, slot.First.Items)));

    /// <summary>Turns a wheel to a piece.</summary>
    private static void Turn(TrimmingView view, int wheel, int piece)
    {
        view.gird_loop_views[wheel].MoveToItemPos(piece, false);
        Headless.Step(2);
    }

    /// <summary>
    /// Name of the sprite drawn for a part, which is the item id as text. It gives null when the
    /// part, its renderer or its sprite is absent. Two frames pass first, so that a change just
    /// made is drawn.
    /// </summary>
    private static string? Worn(BaseGameObjectData statue, string part)
    {
        Headless.Step(2);
        return statue.mBaseGameObject!.Node.Child(0).Find(part)?.Get<SpriteRenderer>()?.Sprite?.Name;
    }
}
