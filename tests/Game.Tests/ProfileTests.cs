/*
 * Opens the windows of a player's card and changes name, face and medals through them, then waits
 * until the player data shows the server's answer. Faces and medals are first handed out with Give
 * or by rising in level, because the lists and locks depend on what is owned. The last test looks
 * at another player's card, where the same taps must lead nowhere. Names in quotes, such as
 * cell_1, are the nodes that get tapped.
 */
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

/// <summary>Cards of players, and what the player makes of their own.</summary>
public sealed class ProfileTests : IDisposable
{
    private const int Nell = 18005, Ada = 18011, FirstOfLevels = 18006, FirstFurrow = 18100;

    private readonly GameFixture game = new GameFixture().Login();

    private static Player.Player Me => PlayerDataManager.Instance.Player!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Who_signs_a_card_otherwise_types_over_the_name_that_is_there()
    {
        GreetingCardNameEditView.Show(new(new(), "Wren"));
        var view = GameFixture.Opened<GreetingCardNameEditView>();
        // The field opens with Wren in it. Typing must replace that: were it added at the end, the
        // text would be WrenTam.
        Headless.Type("Tam");
        Headless.Step();
        Assert.Equal("Tam", view.inputField.Text);
    }

    [Fact]
    public void A_face_is_chosen_and_those_of_friends_are_a_surprise()
    {
        // as the main menu does when it is made
        AvatarDataManager.Instance.CheckAllNewAvatar();
        Assert.True(MainMenuExpObj.have_new_avatar);
        Assert.DoesNotContain(Ada, AvatarDataManager.avatarList.Select(static it => it.id));
        PlayerInfoView.Show(0);
        var card = GameFixture.Opened<PlayerInfoView>();
        // Taken before the face changes, to show below that the new picture is drawn at the same
        // scale.
        var size = card.ri_avatar.Node.Scale;
        Headless.Tap("go_avatar");
        GameFixture.Opened<AvatarChooseView>();
        // Holding a cell for half a second is not a choice, so the avatar is still 18000.
        Headless.Hold("cell_1", 0.5f);
        Assert.Equal(18000, Me.Avatar);
        // what the player cannot have yet only tells about itself, and is in nobody's way
        Headless.Tap("cell_2");
        Assert.Equal(UtilsFunc.I18n("avatar.tips.level", 5), Node.FindActive("tip_item")!.Get<StuffTipsItem>()!.lblDesc.Text);
        Headless.Tap("cell_1");
        Headless.Until(static () => Me.Avatar == Nell);
        Assert.Equal(size, card.ri_avatar.Node.Scale);
        // The mark for new faces was set at the start and must be gone after the choice.
        Assert.False(MainMenuExpObj.have_new_avatar);
        game.Give(Ada, 1);
        // A face that was left out of the list joins it once owned, and counts as new.
        Assert.Equal([Ada], AvatarDataManager.Instance.new_avatar_list);
        Assert.Contains(Ada, AvatarDataManager.avatarList.Select(static it => it.id));
        // past the level that brings one
        game.RiseTo(6);
        Headless.Until(static () => AvatarDataManager.Instance.new_avatar_list.Contains(FirstOfLevels));
    }

    [Fact]
    public void A_medal_is_put_on_and_taken_off()
    {
        // with nothing to put there, no place is open
        Assert.Equal(0, PlayerDataManager.Instance.MedalPlaces);
        game.RiseTo(5);
        GUIManager.Instance.HideLayouts([]);
        game.Give(FirstFurrow, 1);
        PlayerInfoView.Show(0);
        var card = GameFixture.Opened<PlayerInfoView>();
        // At level 5 with one medal owned, the first of the four places is open and the other
        // three are locked.
        Assert.Equal([false, true, true, true], card.display_items.Select(static it => it.go_lock.Active));
        Headless.Tap("sign_plus");
        GameFixture.Opened<PlayerInfoMedalView>();
        Headless.Tap("cell_0");
        // The index is the place on the card, counted from 0. Below zero means the medal is not
        // worn, which is what the second tap on the same cell brings about.
        Headless.Until(static () => PlayerDataManager.Instance.GetMedalIndex(FirstFurrow) == 0);
        Assert.False(card.display_items[0].sign_plus.Active);
        Headless.Step(40);
        Headless.Tap("cell_0");
        Headless.Until(static () => PlayerDataManager.Instance.GetMedalIndex(FirstFurrow) < 0);
    }

    [Fact]
    public void A_friends_card_shows_them_and_nothing_can_be_changed_there()
    {
        var robin = game.Meet();
        GameFixture.Let(robin.Post("rename", new { new_name = "Robin" }));
        GameFixture.Let(robin.Post("gm", new { gm = "give 10030 7" }));
        game.Befriend(robin);
        Assert.True(game.Ask("social_info"));
        PlayerInfoView.Show(robin.UserId);
        var card = GameFixture.Opened<PlayerInfoView>();
        // The friend's data arrives after the window has opened, so the card is read once the
        // visit info bears their id.
        Headless.Until(() => FriendDataManager.Instance.GetVisitInfo()?.UserId == robin.UserId);
        Assert.Equal(("Robin", false, false, true), (card.tx_name.Text, card.btn_rename.Active, card.medal_bg.Active, card.ach_list_2.Node.Active));
        Headless.Tap("go_avatar");
        // A window that must not open gives nothing to wait for, so thirty steps pass before the
        // check.
        Headless.Step(30);
        Assert.False(GUIManager.IsShow(LayoutType.AvatarChooseView));
    }
}
