/*
 * Counts the opened chests by subtraction: Refresh takes those still on the map from the map's
 * total and writes the result to the button and to its tips panel. A tap toggles that panel; the
 * listening begun in OnEnable closes it again.
 */
namespace QuayMeadow.Game;

/// <summary>How many of the Beacon Chests on this map the player has opened.</summary>
[MenuButton("btn_special_chest", MenuPlace.Right, 5, Layout = nameof(MainMenuSpecialBoxButton))]
public sealed class MainMenuSpecialBoxButton : MenuButton
{
    public Node objDone, objTips, btnGoto;
    public Label txtProgress, tipsProgress;

    private readonly Listening listening = new();

    public override string[] RefreshAfter => [EventConfig.TASK_INFO_UPDATE];

    protected override bool IsOpen => MapManager.Instance.SpecialChestMaxNum > 0;

    public override void Refresh()
    {
        base.Refresh();
        int max = MapManager.Instance.SpecialChestMaxNum, left = MapManager.Instance.GetChestCountByResourceId(MapManager.SpecialChest);
        // With max 5 and left 2 this reads 3/5; objDone appears only at left 0.
        txtProgress.Text = $"{max - left}/{max}";
        tipsProgress.Text = left > 0 ? UtilsFunc.I18n("ui.collection.mapundone", max, max - left) : UtilsFunc.I18n("ui.collection.mapdone");
        objDone.Active = left == 0;
        btnGoto.Active = SpecialCollectionDataManager.Instance.HasWayToSets;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        EventListener.Get(btnGoto).onClick = static _ => SpecialCollectionDataManager.Instance.GoToSets();
    }

    protected override void OnClick() => objTips.Active = !objTips.Active;

    protected override void OnEnable() => listening.ToTouchBeside(Node, () => objTips.Active = false);

    /// <summary>
    /// Undoes OnEnable and shuts the panel, so that it is not still open when the button returns.
    /// </summary>
    protected override void OnDisable()
    {
        listening.Stop();
        objTips.Active = false;
    }
}
