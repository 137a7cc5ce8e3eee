/*
 * Follows one gift offer from the day it falls due to its purchase. Three other windows greet the
 * player first, and the offer has to hold back until they are gone, then open after a trip to
 * another map, and leave nothing behind once it is bought.
 */
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

public sealed class GiftTests
{
    [Fact]
    public void An_offer_waits_while_something_else_greets_the_player_and_ends_when_it_is_bought()
    {
        using var game = new GameFixture().Login();
        game.RiseTo(15);
        game.Restart();
        game.Login();
        game.Greet();
        int gems = PlayerDataManager.Instance.GetGemNum();
        GameFixture.Enter();
        GameFixture.WaitUntilOpen(LayoutType.PassAdvanceShowView);
        // it leads to the pass, and that explains itself
        foreach (var view in (LayoutType[])[LayoutType.PassAdvanceShowView, LayoutType.HelpView, LayoutType.PassBattleView])
        {
            GameFixture.WaitUntilOpen(view);
            GUIManager.Instance.HideLayout(view);
        }
        // Sixty hours outlast the 48 of the offer, so it would be lost here if its time ran from
        // the first greeting.
        game.Server.Clock.Advance(60 * 3600);       // it lasts two days, but its time has not begun
        game.Greet();
        ComeHome();
        GameFixture.WaitUntilOpen(LayoutType.BuyGiftView);
        Headless.Tap("btn_buy");
        GameFixture.WaitUntilOpen(LayoutType.TestShopView);
        Headless.Tap("btn_ok");
        Headless.Until(() => PlayerDataManager.Instance.GetGemNum() > gems);
        Headless.Step(60);
        Assert.Equal((null, false), (PlayerDataManager.Instance.GetGiftData(), GUIManager.IsShow(LayoutType.BuyGiftView)));
        Assert.Empty(Headless.Errors);

        static void ComeHome()
        {
            GameFixture.Enter(2);
            GameFixture.Enter();
            Headless.Step(60);
        }
    }
}
