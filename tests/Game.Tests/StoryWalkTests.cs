using System.Numerics;
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

/// <summary>Stories of the content, played by somebody who does nothing but what each step waits for.</summary>
public sealed class StoryWalkTests : IDisposable
{
    private const int Patience = 60;

    private readonly GameFixture game = new GameFixture().Login(stories: true);

    private static StoryDataManager Story => StoryDataManager.Instance;

    public void Dispose() => game.Dispose();

    /// <summary>From the first step ashore, each story following on what the one before has brought about.</summary>
    [Fact]
    public void The_first_half_hour_leads_from_one_thing_to_the_next()
    {
        GameFixture.Enter();
        foreach (int id in (int[])[70001, 70002, 70171, 70003, 70012, 70010, 70030, 70011])
        {
            Headless.Until(() => Story.current_story_config?.id == id && Story.GetCurrentStory() != null, Patience);
            Walk();
        }
        Assert.Empty(Headless.Errors);
        Assert.True(PlayerDataManager.Instance.Player!.Level >= 2);
    }

    /// <summary>Does what is awaited, until the story is over.</summary>
    private static void Walk()
    {
        var story = Story.current_story_config;
        for (float waited = 0; Story.current_story_config == story; waited += 0.3f)
        {
            Assert.True(waited < Patience, $"{story!.res_name} waits in step {Story.GetCurrentStory()?.current_trigger_index}: {Story.GetCurrentStory()?.GetCurrentTrigger()}, \"{Story.current_button_name}\"");
            DoNext();
            Headless.Step(18);
        }
        CloseLevel();
    }

    private static void DoNext()
    {
        var map = MapManager.Instance;
        if (Story.current_button_name != "")
        {
            if (Node.FindActive(Story.current_button_name) is not { } button || GUIManager.Instance.IsHaveOpenAnimteLayout()) return;
            if (!Story.is_button_dragging_trigger) Headless.Tap(MiddleOf(button));
            else if (Story.GetCurrentStory()!.GetCurrentTrigger() is CropsTrigger crops) Drag(MiddleOf(button), [.. Fields(crops).Select(On)]);
            else Drag(MiddleOf(button), [new(640, 330), new(640, 360)]);
        }
        else if (Story.IsWaitingForMap)
        {
            var target = map.DictSceneObjData.Values.Where(static it => !it.IsInFog() && !it.IsLocked() && it.mBaseGameObject != null).OrderBy(static it => it.id).FirstOrDefault(static it =>
                it.resource_id == Story.map_obj_trigger_id || it.id == Story.map_obj_unique_id || it.id == Story.map_obj_crops_item_id || it.resource_id == Story.mine_trigger_id);
            if (target != null) map.OnClickScene(target.mBaseGameObject, target.logic_pos, show_nearby: true, ignore_story: false);
        }
        else if (Story.GetCurrentStory()?.GetCurrentTrigger() is NPCTalkTrigger) Headless.Tap(new Vector2(640, 200));
    }

    private static IEnumerable<BaseGameObjectData> Fields(CropsTrigger step) => MapManager.Instance.GetGameObjectByResoureId(20018)
        .Where(it => step.is_plant ? CropsDataManager.Instance.CanCropsPlant(it.id) : CropsDataManager.Instance.IsRipe(it.id));

    private static Vector2 On(BaseGameObjectData thing)
    {
        var ground = thing.mBaseGameObject!.GetBaseWorldPos();
        return Camera.Main!.WorldToScreen(new(ground.X, ground.Y));
    }

    private static Vector2 MiddleOf(Node button)
    {
        var middle = UIFingerAnim.MiddleOf(button);
        return Camera.OfUi!.WorldToScreen(new(middle.X, middle.Y));
    }

    private static void Drag(Vector2 from, Vector2[] way)
    {
        Headless.Touch(from);
        foreach (var goal in way)
            for (int i = 1; i <= 8; i++) Headless.MoveTo(Vector2.Lerp(from, goal, i / 8f));
        Headless.Release();
    }

    private static void CloseLevel()
    {
        Headless.Step(60);
        GUIManager.Instance.HideLayout(LayoutType.LevelUpView);
        Headless.Step(30);
    }

}
