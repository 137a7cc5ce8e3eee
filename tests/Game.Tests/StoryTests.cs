using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class StoryTests : IDisposable
{
    private const int First = 70001;

    private readonly GameFixture game = new GameFixture().Login(stories: true);

    private static StoryDataManager Story => StoryDataManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Who_leaves_in_the_middle_of_a_story_hears_it_again()
    {
        GameFixture.Enter();
        Headless.Until(() => Story.GetCurrentStory() != null);
        Assert.Equal((First, true), (Story.current_story_config!.id, Story.IsHearing(First)));
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        game.Restart();

        game.Login(stories: true);
        GameFixture.Enter();
        Headless.Until(() => Story.GetCurrentStory() != null);
        Assert.Equal(First, Story.current_story_config!.id);
    }

    [Fact]
    public void A_broken_off_story_leaves_nothing_behind()
    {
        GameFixture.Enter();
        Headless.Until(() => Story.GetCurrentStory() != null);
        Story.mine_trigger_id = 30001;
        Story.current_button_name = "btn_shop";
        Story.ForceTriggerEnd();
        Assert.Equal((false, false, ""), (Story.IsCurrentStoryPlaying(), Story.IsWaitingForMap, Story.current_button_name));
        Headless.Until(static () => GUIManager.IsShow(LayoutType.MainMenuView));
    }

    [Fact]
    public void Who_has_waited_for_a_broken_off_story_begins()
    {
        const int Carrots = 70005;
        GameFixture.Enter();
        Headless.Until(() => Story.GetCurrentStory() != null);
        Assert.Equal(First, Story.current_story_config!.id);
        Story.TriggerStory(StoryConfig.GetRow(Carrots)!, 0);
        Story.ForceTriggerEnd();
        Assert.Equal(Carrots, Story.current_story_config?.id);
    }

    /// <summary>Players rise to a new level on any island.</summary>
    [Fact]
    public void A_story_of_another_island_waits_there()
    {
        const int Shore = 2, TaskList = 70015;
        game.Give(ItemIds.Exp, 100);
        GameFixture.Enter(Shore);
        GUIManager.Instance.HideLayout(LayoutType.LevelUpView);
        Headless.Step(60);
        Assert.False(Story.IsCurrentStoryPlaying());
        GameFixture.Enter();
        Assert.Equal(TaskList, Story.current_story_config?.id);
    }
}
