/*
 * A tap flips the map's flag; the icon's tint follows in Refresh, which the menu also runs after
 * the events in RefreshAfter, not in the click itself.
 */
namespace QuayMeadow.Game;

/// <summary>Has the map read like a plan, and back. Its picture is grey while it does not.</summary>
[MenuButton("btn_simple", MenuPlace.Right, 9, Icon = "ui/plan")]
public sealed class SimpleMenuButton : MenuButton
{
    private static readonly Colour Off = Colour.TryParse("#A8A8A8", out var grey) ? grey : Colour.White;

    private Image spr_simple = null!;

    public override string[] RefreshAfter => [EventConfig.SIMPLE_SHOW_MODEL_HIDE, EventConfig.SIMPLE_SHOW_MODEL_SHOW];

    /// <summary>
    /// On other maps it is there at once; at home only when the bag story is finished or has no
    /// row, or is_skip_fte is set.
    /// </summary>
    protected override bool IsOpen => MapManager.Instance.CurMapId != MapIds.Home || StoryConfig.GetRow(StoryDataManager.BagStory) == null
        || StoryDataManager.Instance.is_skip_fte || StoryDataManager.Instance.IsStoryFinish(StoryDataManager.BagStory);

    public override void Refresh()
    {
        base.Refresh();
        spr_simple.Colour = MapManager.Instance.IsSimpleShowModel ? Colour.White : Off;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Refresh uses it without a null check, so it must be found first.
        spr_simple = Node.Find("face/icon")!.Get<Image>()!;
    }

    protected override void OnClick()
    {
        bool on = MapManager.Instance.IsSimpleShowModel = !MapManager.Instance.IsSimpleShowModel;
        if (on) HUDController.Tell("ui.simple.on");
    }
}
