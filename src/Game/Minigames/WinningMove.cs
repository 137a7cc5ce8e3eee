using System.Collections;
using Player;

namespace QuayMeadow.Game;

/// <summary>
/// The move that wins a game. What it brings waits until the game has shown its end: fog that lifts, what changes on the map, and
/// prizes.
/// </summary>
internal sealed class WinningMove
{
    // only one can be on its way: the server hears of fog one action at a time
    private static WinningMove? sent;

    private readonly BaseGameObjectData building;
    private readonly FogOpening fog = new();
    private readonly ShownMap map = MapManager.Instance.Shown;
    private readonly Action show;
    private List<StructIDNum> prizes = [];

    /// <param name="building">the one that the game belongs to</param>
    public WinningMove(BaseGameObjectData building)
    {
        this.building = building;
        int game = building.resource_id;
        show = map.WhileHere(() =>
        {
            fog.Show();
            MapManager.Instance.LateRefreshServerDatas();
            if (fog.Triggered.triggered_story_id > 0) StoryDataManager.Instance.CheckOpenFogTriggered(fog.Triggered.triggered_story_id);
            else Victory.ShowWay(game, fog);
        });
    }

    /// <summary>What stands elsewhere on the map and changes when a game is won, such as a gate; null when there is none, or it has changed.</summary>
    /// <param name="building">the one that the game belongs to</param>
    public static BaseGameObjectData? OpenedBy(BaseGameObjectData building)
    {
        int[] opened = MapBuildingConfig.GetRow(building.resource_id)!.change_id;
        return MapManager.Instance.DictSceneObjData.Values.FirstOrDefault(it => opened.Contains(it.resource_id));
    }

    [DropOut(DropOutType.Won)]
    public static void Hold(List<StructIDNum> drops) => sent?.prizes = drops;

    /// <param name="action">what is asked of the server</param>
    /// <param name="form">tells which fog opens, too</param>
    /// <param name="won">shows the end of the game; after it comes <see cref="ShowSpoils"/></param>
    /// <param name="refused">the game goes on</param>
    /// <param name="pending">what the player has paid for it</param>
    public void Send(string action, Form form, Action won, Action refused, params PendingChange[] pending) => FogManager.Instance.RequestUnlockFog(action, form, () =>
    {
        sent = this;
        fog.FromFinished(building);
        fog.AddTo(form);
    }, won, refused, pending);

    /// <summary>The player sees it happen: the view first goes to what opens, if that stands elsewhere.</summary>
    public void ShowSpoils()
    {
        // it may still point at what the player has just done
        GuideArrow.Hide(force_hide: true);
        if (MapManager.Instance.Shown == map) CameraController.Instance?.TweenCameraPos(OpenedBy(building) ?? building, Celebrate);
        else Celebrate();
    }

    private void Celebrate()
    {
        Victory.Celebrate();
        if (prizes.Count == 0) show();
        else CoroutineManager.instance!.StartRoutine(HandOver());
    }

    /// <summary>Prizes come before any window that the news of the map may open.</summary>
    private IEnumerator HandOver()
    {
        yield return Wait.Seconds(Victory.Seconds);
        GUIManager.Instance.HUDController.HideUITips();
        ClaimRewardsView.Show(prizes);
        yield return Wait.Until(static () => GUIManager.IsShow(LayoutType.ClaimRewardsView));
        yield return Wait.Until(static () => !GUIManager.IsShow(LayoutType.ClaimRewardsView));
        show();
    }
}
