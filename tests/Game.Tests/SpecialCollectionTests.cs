/*
 * Follows one set of special pieces through the client and the server: a toy comes out of a chest,
 * is marked as new on its shelf, and whole sets are handed in for gems. The constructor lifts the
 * player to level 7 and enters the map before each test. Server commands sent with Ask prepare the
 * scene, Headless.Until waits for the client to catch up, and the Shelf and View helpers read what
 * the open window shows.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Special pieces, from the chest that holds them to the Treasure Nook that takes them.</summary>
public sealed class SpecialCollectionTests : IDisposable
{
    private const int ShoreOfChests = 5, Toys = 1;

    private readonly GameFixture game = new GameFixture().Login();

    private static SpecialCollectionDataManager Collections => SpecialCollectionDataManager.Instance;
    private static SpecialCollectionConfig Set => SpecialCollectionConfig.GetRow(Toys)!;
    private static SpecialCollectionView View => GUIManager.Live<SpecialCollectionView>()!;

    public SpecialCollectionTests()
    {
        game.RiseTo(7);
        GameFixture.EnterInPeace();
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_beacon_chest_holds_the_toy_that_is_owned_least()
    {
        game.Give(Set.set_ids[0], 1);
        game.Give(Set.set_ids[2], 2);
        GameFixture.Enter(ShoreOfChests);
        Assert.True(game.Ask("gm", new() { { "gm", "fog" } }));
        // Read before a chest is opened, as the lower bound for the time at which the toy was
        // first got. The search below stops at the first chest the server lets the player open, so
        // just one toy is handed out.
        int found = game.Server.Clock.Now;
        // some stand behind something
        Assert.Contains(MapManager.Instance.DictSceneObjData.Values.Where(static it => it.chest_id == MapManager.SpecialChest),
            chest => game.Ask("receive_chest", new() { { "map_id", ShoreOfChests }, { "item_id", chest.id } }));
        // The player owns 1 of the first piece, 2 of the third and none of this one, which makes
        // it the least owned.
        int toy = Set.set_ids[1];
        Headless.Until(static () => GUIManager.IsShow(LayoutType.SpecialItemGetView), 20);
        Assert.Equal(1, BagDataManager.Instance.GetItemCountById(toy));
        Assert.Equal([toy], Collections.GetAllNewSpecialIDs());
        Assert.InRange(Collections.GetSpecialItemFirstGetTime(toy), found, found + 5);
        Assert.Contains(UtilsFunc.I18n("collection.from.chests"), new BagItemData(toy).Desc);

        GUIManager.Instance.ShowLayout(LayoutType.SpecialCollectionView);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.SpecialCollectionView));
        Headless.Step(30);
        Assert.Equal([false, true, false], Shelf.goods.Take(3).Select(static it => it.objMark.Active));
        View.Hide();
        Headless.Until(static () => Collections.GetAllNewSpecialIDs().Count == 0);             // it was seen
    }

    [Fact]
    public void A_set_has_three_rewards_for_three_sales()
    {
        // Four of each piece pay for three sales and leave one over, so the refusal of a fourth
        // sale cannot come from a lack of pieces.
        foreach (int piece in Set.set_ids) game.Give(piece, 4);
        var place = GameFixture.PlacesFor(BuildingIds.TreasureNook).First();
        Assert.True(game.Ask("gm", new() { { "gm", $"build {BuildingIds.TreasureNook} {place.x} {place.y}" } }));
        Assert.True(game.Ask("gm", new() { { "gm", $"finish {BuildingIds.TreasureNook}" } }));
        Headless.Until(static () => Node.FindActive("hud_collection_info") != null);
        MapManager.Instance.GetGameObjectByResoureId(BuildingIds.TreasureNook)[0].mBaseGameObject!.OnClick();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.SpecialCollectionView));
        Headless.Step(30);

        int gems = PlayerDataManager.Instance.GetGemNum();
        EventListener.Get(Shelf.btnClaim).onClick!(Shelf.btnClaim);
        Headless.Until(static () => Collections.SoldOf(Toys) == 1);
        // The sale may be counted before the request is over, so gems and labels are read once
        // nothing is being posted.
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        Assert.Equal((gems + 10, "1/6", "x2"), (PlayerDataManager.Instance.GetGemNum(), View.txtProgress.Text, Shelf.txtRewardNum.Text));
        Assert.Equal("4", Shelf.goods[0].txtNum.Text);             // all that were ever found

        // These two sales go straight to the server without the button. Together they bring 30
        // gems on top of the first 10, hence the 40 below.
        Assert.True(HandIn());
        Assert.True(HandIn());
        Assert.Equal((gems + 40, true, false), (PlayerDataManager.Instance.GetGemNum(), Shelf.objClaimed.Active, Shelf.objClaim.Active));
        Assert.False(HandIn());
        Assert.Equal(1, BagDataManager.Instance.GetItemCountById(Set.set_ids[0]));
        View.Hide();
        Headless.Until(static () => Node.FindActive("hud_collection_info") == null);
    }

    /// <summary>
    /// Looks the shelf up anew at each use, by its translated name among the items of the list. The
    /// view must be open and its list filled, or there is nothing to find.
    /// </summary>
    private static SpecialCollectionItem Shelf
    {
        get
        {
            List<SpecialCollectionItem> found = [];
            View.lvCollections.Node.InChildren(found);
            return found.Find(static it => it.txtName.Text == UtilsFunc.I18n(Set.name))!;
        }
    }

    private bool HandIn() => game.Ask("sell_collection_special", new() { { "id", Toys } });
}
