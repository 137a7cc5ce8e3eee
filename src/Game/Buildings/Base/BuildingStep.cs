/*
 * Carries one paid step from the tap to the finished picture. The constructor works out cost, next
 * status and request from the status the building has at that moment, so an instance serves a
 * single step. Send raises dust and posts, directly or through a playing story; OnBuilt then shows
 * the fog and celebrates.
 */
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>One step of a building that the player pays. The goods leave the bag at once; the last step may lift the fog around it.</summary>
internal sealed class BuildingStep
{
    private readonly BaseGameObjectData building;
    private readonly MapBuildingCostConfig cost;
    private readonly int next_status;
    private readonly Vector3 place;
    private readonly FogOpening fog = new();
    private readonly Form form;

    public BuildingStep(BaseGameObjectData building)
    {
        this.building = building;
        // Read once, so that dust, item animation and feast share one spot; it is the default
        // vector if the building has no object on the map.
        place = BuildingWork.PlaceOf(building);
        var steps = MapBuildingManager.Instance.StepsOf(MapBuildingConfig.GetRow(building.resource_id)!);
        cost = MapBuildingCostConfig.GetRow(steps.CostOf(building.status))!;
        next_status = steps.After(building.status);
        form = new() { { "map_id", MapManager.Instance.CurMapId }, { "item_id", building.id }, { "status", building.status } };
    }

    public void Send()
    {
        BuildingWork.RaiseDust(place);
        var story = StoryDataManager.Instance;
        if (!story.IsCurrentStoryPlaying())
        {
            Post();
            return;
        }
        if (story.AddStepTo(form)) form.Add("map_id", MapManager.Instance.CurMapId);
        // While a story plays, the story holds the request and decides when Post runs; the goods
        // stay in the bag until then.
        story.PushButtonCallback(Post);
    }

    private void Post()
    {
        UIItemAnimationManager.Instance.cache_world_position = place;
        // A next status of 0 means that no step is left, and only then is OpenFog handed over to
        // add fog to the form.
        FogManager.Instance.RequestUnlockFog("upgrade", form, next_status == 0 ? OpenFog : null, OnBuilt, null, BuildingWork.Spend(cost));
    }

    private void OpenFog()
    {
        fog.FromFinished(building);
        fog.AddTo(form);
    }

    private void OnBuilt()
    {
        fog.Show();
        BuildingWork.Celebrate(place, finished: next_status == 0);
        var story = StoryDataManager.Instance;
        // Only an id above 0 names a story that the opened fog sets off.
        if (fog.Triggered.triggered_story_id > 0) story.CheckOpenFogTriggered(fog.Triggered.triggered_story_id);
        story.CheckBuildBuildingStory(building.resource_id, next_status);
    }
}
