/*
 * Tries the Like Sign and the greeting card from two sides: the headless game is the owner, and
 * robin is a second player who talks to the server directly. What the owner buys, wears or writes
 * is first checked in the game's own managers and then in the answers robin receives. The
 * constructor raises the player, gives him gold for the looks and waits until his own praise info,
 * kept under 0, has arrived. Other tests ask for things that the server must refuse.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Server.Tests;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The Like Sign and its looks, and the easel with a card, as their owner and a guest see them.</summary>
public sealed class LikeSignTests : IDisposable
{
    private const int Sign = 21001, Easel = 21002, Wood = 18200, Shell = 18201, Flower = 18202, Brass = 18203;

    private readonly GameFixture game = new GameFixture().Login();
    private readonly TestPlayer robin;

    public LikeSignTests()
    {
        game.RiseTo(8);
        game.Give(ItemIds.Gold, 5000);
        GameFixture.EnterInPeace();
        robin = game.Meet();
        Headless.Until(static () => FriendDataManager.Instance.GetPraiseInfo(0) != null);
    }

    private static HomeLikeAppearanceDataManager Looks => HomeLikeAppearanceDataManager.Instance;
    private static int Own => NetworkManager.Instance.UserID;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_look_is_bought_tried_on_and_worn()
    {
        var sign = game.Build(Sign);
        Assert.Equal([Shell], Looks.GetCurAllShopItemID().Take(1));
        // A look cannot be worn before it is bought.
        Assert.False(game.Ask("social_set_appearance", new() { { "item_id", Shell } }));
        foreach (int missing in (int[])[Flower, Brass, Wood, 10030]) Assert.False(game.Ask("social_buy_appearance", new() { { "item_id", missing } }));
        int gold = PlayerDataManager.Instance.GetGoldNum();
        HomeLikeAppearanceDataManager.Buy(Shell);
        Headless.Until(static () => BagDataManager.Instance.GetItemCountById(Shell) == 1);
        // The look costs 2000, and a second purchase of it is refused.
        Assert.Equal(gold - 2000, PlayerDataManager.Instance.GetGoldNum());
        Assert.False(game.Ask("social_buy_appearance", new() { { "item_id", Shell } }));

        Assert.True(Looks.TryOn(Shell));
        // The resource name follows the item: 18201 gives b18201. Trying on changes only what the
        // owner sees, so cancelling brings back b18200.
        Assert.Equal("b18201", sign.GetResName()[1]);
        MapCameraController.instance!.CancelBuilding();
        Assert.Equal("b18200", sign.GetResName()[1]);

        Looks.TryOn(Shell);
        // Confirming is what sends the look to the server, so the test waits until the praise info
        // names it.
        MapCameraController.instance.CreateOrMoveBuilding();
        Headless.Until(static () => FriendDataManager.Instance.GetPraiseInfo(0)!.Appearance == Shell);
        Headless.Step(5);
        Assert.Equal("b18201", sign.GetResName()[1]);
        Assert.Equal(Shell, GameFixture.Let(robin.Post("social_like_info", new { like_user_id = Own })).Get<SocialLike>("social_like")!.Appearance);
    }

    [Fact]
    public void The_sign_tells_who_lives_there_and_how_many_like_it()
    {
        var sign = game.Build(Sign);
        int likes = FriendDataManager.Instance.GetPraiseInfo(0)!.LikeCount;
        GameFixture.Let(robin.Post("social_like", new { like_user_id = Own }));
        // nobody has to ask
        Headless.Until(() => FriendDataManager.Instance.GetPraiseInfo(0)!.LikeCount == likes + 1);
        List<Label> words = [];
        // The sign's object may not exist yet, and its labels are collected anew at each try until
        // both are there, the count first and the name second.
        Headless.Until(() =>
        {
            words.Clear();
            sign.mBaseGameObject?.Node.InChildren(words);
            return words.Count == 2;
        });
        Assert.Equal([$"{likes + 1}", PlayerDataManager.Instance.Player!.UserName], words.Select(static it => it.Text));
    }

    [Fact]
    public void A_card_is_written_kept_once_and_read_by_guests()
    {
        var easel = game.Build(Easel);
        var card = GreetingCardDataManager.Instance.GetGreetingCardTempByResourceId(Easel);
        Assert.Equal(GreetingCardContentType.Appellation, GreetingCardDataManager.Instance.NextTypeBlinking(Easel));
        // Picks option 1 for each part but Text_04, which this easel's card does without; it is
        // stored as -1, the fifth value of the content below.
        for (var part = GreetingCardContentType.Appellation; part <= GreetingCardContentType.Icon; part++)
            if (part != GreetingCardContentType.Text_04) card[part] = 1;
        // A name of nothing but spaces counts as missing, so the username is the next part to fill
        // in.
        card.player_name = " ";
        Assert.Equal(GreetingCardContentType.Username, GreetingCardDataManager.Instance.NextTypeBlinking(Easel));
        // The name holds the sign that also separates name and date in the label. It has to come
        // back whole, so the date is what follows the last separator.
        card.player_name = "Wren | Pip";
        Assert.True(GreetingCardDataManager.Instance.AllInfoEdited(Easel));
        GreetingCardDataManager.Instance.RequestSaveCard(easel, static () => { });
        Headless.Until(static () => GreetingCardDataManager.Instance.GetCardInfoByResourceId(Easel) != null);

        // Robin reads the card as a guest does, from the answer to a visit.
        var seen = Assert.Single(GameFixture.Let(robin.Post("visit_map", new { visit_user_id = Own })).Get<Player.GreetingCardList>("greeting_card_list")!.GreetingCards);
        Assert.Equal((Easel, "1|1|1|1|-1|1|1", $"Wren | Pip|{GreetingCardDataManager.Today}"), (seen.ResourceId, seen.Content, seen.Label));
        // like a letter of that day
        Assert.Equal(UtilsFunc.GetDateString(TimeManager.Instance.GetServerTime(), false), GreetingCardDataManager.DateInWords(GreetingCardDataManager.Today));
        // nobody writes on the easel of somebody else
        Assert.Equal(400, GameFixture.Let(robin.Post("save_card", new { item_id = easel.id, map_id = 1, label = seen.Label, content = seen.Content })).Code);
    }

    [Fact]
    public void Guests_of_Pip_read_his_card()
    {
        // The neighbour's card comes with the visit, so the test waits for it before it reads the
        // name.
        GameFixture.Visit(MapManager.NeighbourId);
        Headless.Until(static () => GreetingCardDataManager.Instance.IsCardEdited(Easel));
        Assert.Equal(UserNames.Of(MapManager.NeighbourId, ""), GreetingCardDataManager.Instance.RetrieveCardData(Easel).Username);
    }

    /// <summary>
    /// The content kept above is 1|1|1|1|-1|1|1, and the rows break it or the label. Options count
    /// from 0, so with four pictures 3 is the last and 4 is refused. The third row fills the part
    /// that has to stay -1; others have too few values, no number, no name, no date or too long a
    /// name.
    /// </summary>
    [Theory]
    [InlineData("1|1|1|1|-1|1|4", "Wren|5/3/2024")]         // there are four pictures
    [InlineData("1|1|1|-1|-1|1|1", "Wren|5/3/2024")]        // a line is missing
    [InlineData("1|1|1|1|1|1|1", "Wren|5/3/2024")]
    [InlineData("1|1|1", "Wren|5/3/2024")]
    [InlineData("1|1|1|1|-1|1|x", "Wren|5/3/2024")]
    [InlineData("1|1|1|1|-1|1|1", "|5/3/2024")]
    [InlineData("1|1|1|1|-1|1|1", "Wren")]
    [InlineData("1|1|1|1|-1|1|1", "Somebody with far too long a name|5/3/2024")]
    public void No_other_card_is_kept(string content, string label)
    {
        // The easel is really built and its id is sent, so that the refusal is owed to the card
        // and not to a missing building.
        var easel = game.Build(Easel);
        Assert.False(game.Ask("save_card", new() { { "item_id", easel.id }, { "map_id", 1 }, { "label", label }, { "content", content } }));
    }
}
