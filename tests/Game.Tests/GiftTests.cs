using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

public sealed class GiftTests
{
    [Fact]
    public void An_offer_opens_by_itself_once_and_ends_when_it_is_bought()
    {
        using var game = new GameFixture().Login();
        game.RiseTo(5);
        game.Restart();
        game.Login();
        PlayerDataManager.Instance.is_gift_popuped = false;
        int gems = PlayerDataManager.Instance.GetGemNum();
        GameFixture.Enter();
        Open(LayoutType.BuyGiftView);
        Headless.Tap("btn_buy");
        Open(LayoutType.ConfirmView);
        Headless.Tap("btn_ok");
        Headless.Until(() => PlayerDataManager.Instance.GetGemNum() > gems);
        Headless.Step(60);
        Assert.Equal((null, false), (Node.FindActive("btn_gift"), GUIManager.IsShow(LayoutType.BuyGiftView)));
        Assert.Empty(Headless.Errors);

        static void Open(LayoutType view)
        {
            Headless.Until(() => GUIManager.IsShow(view));
            Headless.Step(30);
        }
    }
}
