/*
 * Supplies LooksView with the faces from AvatarDataManager and hands the chosen one back to it.
 */
namespace QuayMeadow.Game;

/// <summary>The player chooses a face.</summary>
public sealed class AvatarChooseView : LooksView
{
    protected override string HelpKey => "avatar.help.tips";

    protected override IEnumerable<Look> All =>
        from it in AvatarDataManager.avatarList
        select new Look(it.id, it.icon, UtilsFunc.I18n(it.tips, it.get_param), AvatarDataManager.IsLocked(it), AvatarDataManager.IsWorn(it),
            AvatarDataManager.Instance.new_avatar_list.Contains(it.id));

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.AvatarChooseView);

    protected override void Choose(Look look)
    {
        AvatarDataManager.Instance.Choose(look.Id);
        // Choosing changes which faces count as new, so the grid is rebuilt at once without
        // waiting for an event from the server's answer.
        Refresh();
    }
}
