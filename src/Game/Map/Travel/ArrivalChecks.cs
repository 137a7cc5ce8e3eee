using System.Collections;

namespace QuayMeadow.Game;

/// <summary>What waits for a player who has arrived on a map of their own: a story, windows, and perhaps an airship.</summary>
internal sealed class ArrivalChecks(MapManager map)
{
    private const float BehindStory = 0.51f;
    private const int AirshipDistance = 4;

    private static readonly Cell airship_size = new(3, 3);

    /// <param name="call_back">runs when the player can see the map</param>
    public IEnumerator CheckStory(Action call_back)
    {
        // what the server has taken back is to be read first
        while (GUIManager.IsShow(LayoutType.ItemExchangeView))
        {
            Uncover();
            yield return null;
        }
        var language = LanguageSwitchView.Reconsider();
        while (language.MoveNext())
        {
            Uncover();
            yield return null;
        }
        var story = StoryDataManager.Instance;
        if (!story.CheckTiggeredWhenRelogin()) story.CheckEnterMapTriggered(map.GetSceneID());
        RankingDataManager.Instance.Introduce();
        map.is_loading = false;
        if (story.IsCurrentStoryPlaying()) TimerManager.Instance.DelayCallFunc(static _ => Uncover(), BehindStory);
        else Uncover();
        map.LoginViewPopUp();
        call_back();
    }

    /// <summary>When no story plays any more, an airship may come by.</summary>
    /// <param name="is_have_air_bomb">one is here already</param>
    public IEnumerator CheckAirship(bool is_have_air_bomb)
    {
        var here = map.Shown;
        while (StoryDataManager.Instance.IsCurrentStoryPlaying()) yield return null;
        if (map.Shown == here) AskForAirship(is_have_air_bomb);
    }

    private static void Uncover() => GUIManager.Instance.HideLayout(LayoutType.SwitchSceneView, static _ => Milestones.Reach(Milestones.Island));

    private void AskForAirship(bool is_have_air_bomb)
    {
        var me = PlayerDataManager.Instance;
        me.CurrentAirshipBombTimes = 0;
        if (!MapConfig.GetRow(map.GetSceneID())!.TakesAirships || is_have_air_bomb || me.NextAirShipTime < 1 || TimeManager.Instance.GetServerTime() < me.NextAirShipTime) return;
        me.NextAirShipTime = 0;
        if (map.CurPlayerGameobject is not { } actor || BombConfig.GetRow(BombConfig.AirshipDrop) is not { } drop) return;
        var place = map.GetCanPutPosition(actor.GetLogicPosition(), AirshipDistance, airship_size);
        if (place != FreeGround.None && map.GetBombIds(place, drop.power).Count > 0)
            NetworkManager.Instance.Request("airship_init", new() { { "map_id", map.GetSceneID() }, { "x", place.x }, { "y", place.y } });
    }
}
