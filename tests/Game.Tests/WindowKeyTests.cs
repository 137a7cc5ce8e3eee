/*
 * Checks what the back key does: it closes the topmost thing first and one thing per press. One
 * test builds the window templates without a server conversation and looks for a button the key
 * can use; the others play in a logged-in game and press the key through Press. The order of
 * presses matters, since each one starts from what the last one left open.
 */
using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Game.AssetBundles;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class WindowKeyTests
{
    /// <summary>They close by themselves, or their button comes with what they show.</summary>
    private static readonly LayoutType[] others =
        [LayoutType.ClaimChestRewardsView, LayoutType.CoopDivisionChangeView, LayoutType.LoadingView];

    [Fact]
    public void Esc_closes_every_window_that_shades_the_map()
    {
        using var game = new GameFixture();
        // A type counts as stuck when its window has a shade but no key button other than
        // confirming ones. Types without a template are passed over.
        var stuck = Enum.GetValues<LayoutType>().Except(others).Where(static type =>
        {
            if (AssetBundleManager.LoadAssetSync<Template>("layout", type.ToString())?.Build(Node.Root) is not { } window) return false;
            List<KeyButton> keys = [];
            window.InChildren(keys);
            bool closes = window.InChildren<Shade>() == null || keys.Exists(static it => !it.confirms);
            // Built windows go at once, so they do not pile up under the root while the query
            // runs.
            window.DestroyNow();
            return !closes;
        }).ToList();
        Assert.Equal([], stuck);
    }

    [Fact]
    public void Esc_takes_one_step_back()
    {
        using var game = new GameFixture();
        game.Login();
        GameFixture.Enter();
        PaymentView.Show(PaymentView.GemPage);
        GameFixture.Opened<PaymentView>();
        ClaimRewardsView.Show([new Player.StructIDNum { ItemId = ItemIds.Gold, ItemNum = 5 }]);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ClaimRewardsView));
        Press();
        // Only the rewards on top have closed; the payment window beneath needs the next press.
        Assert.Equal((false, true), (GUIManager.IsShow(LayoutType.ClaimRewardsView), GUIManager.IsShow(LayoutType.PaymentView)));
        Press();

        CooperativeView.Show();
        var crew = GameFixture.Opened<CooperativeView>();
        crew.EditBadge(Cooperatives.DefaultBadge, static _ => { });
        Press();
        // The badge editor lies inside the cooperative window, so the first press shuts the editor
        // and leaves the window.
        Assert.Equal((true, false), (GUIManager.IsShow(LayoutType.CooperativeView), crew.badge_edit.Node.Active));
        Press();
        Assert.False(GUIManager.IsShow(LayoutType.CooperativeView));

    }

    /// <summary>Also a bubble that hangs over the map, or belongs to the menu.</summary>
    [Fact]
    public void Esc_closes_a_bubble_before_it_leaves()
    {
        using var game = new GameFixture();
        game.Login();
        var map = GameFixture.EnterInPeace();
        var tree = map.DictSceneObjData.Values.First(static it => it.IsCanMine() && !it.IsInFog());
        var beside_face = Headless.PointOf("btn_exp") + new Vector2(45, 0);
        foreach (var (bubble, place) in ((string, Vector2)[])[("obj_power_tips", Headless.PointOf("btn_power")), ("obj_exp_tips", beside_face), ("hud_cost_info", GameFixture.LookAt(tree))])
        {
            Headless.Tap(place);
            Headless.Step(30);
            Assert.NotNull(Node.FindActive(bubble));
            Press();
            // The press is used up by the bubble, so the question about leaving must not appear
            // yet.
            Assert.Equal((null, false), (Node.FindActive(bubble), GUIManager.IsShow(LayoutType.ConfirmView)));
        }
        // With no bubble left the same key brings up the question, and one more press takes it
        // away.
        Press();
        Assert.True(GUIManager.IsShow(LayoutType.ConfirmView));
        Press();

        GameFixture.Visit(MapManager.NeighbourId);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.BackHomeView));
        map.DictSceneObjData.Values.First(static it => it.mBaseGameObject is BuildPraiseGameObject).mBaseGameObject!.OnClickOthers();
        Headless.Step(30);
        Assert.NotNull(Bubble);
        Press();
        // On a visit the bubble also goes first; the next press ends the visit.
        Assert.Equal((null, true), (Bubble, map.is_current_visit));
        Press();
        Headless.Until(() => !map.is_current_visit);
    }

    private static Node? Bubble => Node.FindActive("hud_praise_info");

    private static void Press()
    {
        Headless.Back();
        Headless.Step(30);
    }
}
