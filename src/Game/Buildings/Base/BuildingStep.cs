using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>One step of a building that the player pays. The goods leave the bag at once; the last step may lift the fog around it.</summary>
internal sealed class BuildingStep
{
    private const string Effects = "place_building";

    private readonly BaseGameObjectData building;
    private readonly MapBuildingCostConfig cost;
    private readonly int next_status;
    private readonly Vector3 place;
    private readonly FogOpening fog = new();
    private readonly Form form;

    public BuildingStep(BaseGameObjectData building)
    {
        this.building = building;
        place = building.mBaseGameObject?.GetBaseWorldPos() ?? default;
        var steps = MapBuildingManager.Instance.StepsOf(MapBuildingConfig.GetRow(building.resource_id)!);
        cost = MapBuildingCostConfig.GetRow(steps.CostOf(building.status))!;
        next_status = steps.After(building.status);
        form = new() { { "map_id", MapManager.Instance.CurMapId }, { "item_id", building.id }, { "status", building.status } };
    }

    public void Send()
    {
        // dust hides the moment in which the picture changes
        MapEffect.Play(Effects, Effects, place);
        var story = StoryDataManager.Instance;
        if (!story.IsCurrentStoryPlaying())
        {
            Post();
            return;
        }
        if (story.AddStepTo(form)) form.Add("map_id", MapManager.Instance.CurMapId);
        story.PushButtonCallback(Post);
    }

    private void Post()
    {
        UIItemAnimationManager.Instance.cache_world_position = place;
        var spent = cost.cost_ids.Zip(cost.cost_nums, static (item, count) => BagDataManager.Instance.UpdateBagCache(item, -count));
        FogManager.Instance.RequestUnlockFog("upgrade", form, next_status == 0 ? OpenFog : null, OnBuilt, null, [.. spent]);
    }

    private void OpenFog()
    {
        fog.FromFinished(building);
        fog.AddTo(form);
    }

    private void OnBuilt()
    {
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.build_building);
        fog.Show();
        if (next_status == 0) MapEffect.Play(Effects, "completedbuilding", place);
        var story = StoryDataManager.Instance;
        if (fog.Triggered.triggered_story_id > 0) story.CheckOpenFogTriggered(fog.Triggered.triggered_story_id);
        story.CheckBuildBuildingStory(building.resource_id, next_status);
    }
}
