using Player;

namespace QuayMeadow.Game;

[MenuButton("btn_map", MenuPlace.LowerLeft, 2, Icon = "ui/map")]
public sealed class ChapterMenuButton : MenuButton
{
    /// <summary>The map that the player sails to first.</summary>
    private const int FirstShore = 2;

    protected override bool IsOpen => MapChapterDataManager.Instance.GetMapStatusByID(FirstShore) != MapStatus.Locked || StoryDataManager.Instance.is_skip_fte;

    /// <summary>The adventure is reached from there, and what is open for some days.</summary>
    protected override bool HasNews => AdventureDataManager.HasNews || MapChapterDataManager.Instance.HasNewActivity;

    public override string[] RefreshAfter => [EventConfig.ADVENTURE_INFO_UPDATE];

    protected override void OnClick()
    {
        // what is on its way belongs to this map
        if (MapManager.Instance.isBombing || NetworkManager.Instance.IsPosting() && !StoryDataManager.Instance.IsCurrentStoryPlaying()) return;
        MapManager.Instance.NoticeActorCancelMine();
        GUIManager.Instance.ShowLayout(LayoutType.ChapterView);
    }
}
