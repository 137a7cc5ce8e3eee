/*
 * Builds the stuck windmill by way of its window and checks what is paid when the server agrees,
 * when it refuses and when gems stand in for wood. The client changes the bag before the answer
 * comes, so the tests look once right after the tap and again when the server has answered.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The windmill that stands stuck on the home island, against the real server.</summary>
public sealed class ConstructionTests
{
    private const int Windmill = 20003, Wood = 10081;

    private static BagDataManager Bag => BagDataManager.Instance;
    private static BuildBuildingsView View => GUIManager.Live<BuildBuildingsView>()!;

    [Fact]
    public void What_it_takes_is_shown_and_paid_and_then_it_stands()
    {
        using var game = new GameFixture().Login();
        var mill = Find(GameFixture.Enter());
        Tap(mill);
        Assert.False(View.btnBuild.Active);
        Assert.True(View.conditions[0].btn_use_gem.Active);
        // Three condition entries exist in the window, but this step needs wood alone, so the
        // other two stay hidden.
        Assert.Equal([true, false, false], View.conditions.Select(it => it.Node.Active));

        game.Give(Wood, 7);
        Assert.True(View.btnBuild.Active);
        int exp = PlayerDataManager.Instance.Player!.Exp;
        Headless.Tap("btnBuild");
        // 7 - 5 = 2 straight after the tap, before any answer. The same 2 is expected below, which
        // shows that the answer does not take the wood a second time.
        Assert.Equal(2, Bag.GetItemCountById(Wood));
        Headless.Until(() => mill.status == 0 && !GUIManager.IsShow(LayoutType.BuildBuildingsView));
        Assert.Equal((2, exp + 12), (Bag.GetItemCountById(Wood), PlayerDataManager.Instance.Player!.Exp));
        Headless.Step(120);
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void What_the_server_refuses_costs_nothing()
    {
        using var game = new GameFixture().Login();
        var mill = Find(GameFixture.Enter());
        game.Give(Wood, 10);
        Tap(mill);
        // the same step, a moment before the button
        NetworkManager.Instance.Request("upgrade", new() { { "map_id", MapIds.Home }, { "item_id", mill.id }, { "status", 1 } });
        View.RequestBuildBuilding();
        // Of 10 wood the window's own call takes 5 at once. The answer to the earlier request
        // brings the count to 0, and the refusal of the second gives 5 back, so one payment
        // remains.
        Assert.Equal(5, Bag.GetItemCountById(Wood));
        Headless.Until(static () => Bag.GetItemCountById(Wood) == 0);
        Headless.Until(static () => Bag.GetItemCountById(Wood) == 5);
        Headless.Until(() => Bag.GetItemCountById(Wood) == 5);
        Assert.Equal((0, false), (mill.status, NetworkManager.Instance.IsPosting()));
    }

    [Fact]
    public void What_is_missing_can_be_bought_with_one_tap()
    {
        using var game = new GameFixture().Login();
        Tap(Find(GameFixture.Enter()));
        SettingManager.Instance.CurGemCostTips = false;
        // Five pieces at the item's level in gems each: a level of 2 would make 10.
        int gems = PlayerDataManager.Instance.GetGemNum(), price = 5 * ItemConfig.GetRow(Wood)!.level;
        Headless.Tap("btn_use_gem");
        // The window counts the wood as bought at once. The gems are compared only when no request
        // is under way.
        Assert.False(View.conditions[0].btn_use_gem.Active);
        Assert.True(View.btnBuild.Active);
        Headless.Until(() => Bag.GetItemCountById(Wood) == 5 && !NetworkManager.Instance.IsPosting());
        Assert.Equal(gems - price, PlayerDataManager.Instance.Player!.GemNum);
    }

    /// <summary>
    /// Throws unless exactly one windmill stands on the map.
    /// </summary>
    private static BaseGameObjectData Find(MapManager map) => map.DictSceneObjData.Values.Single(it => it.resource_id == Windmill);

    private static void Tap(BaseGameObjectData building)
    {
        MapManager.Instance.OnClickSceneObj(building.mBaseGameObject!, true, false);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.BuildBuildingsView));
        Headless.Step(20);
    }
}
