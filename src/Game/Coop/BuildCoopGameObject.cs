/*
 * Keeps the badge over the hall in step with the cooperative of the island on show, and opens the
 * cooperative's view on a tap if the player's level allows it. ShowBadge runs each second and
 * after a change of model, but draws only when the badge's text differs from badge_str.
 */
namespace QuayMeadow.Game;

/// <summary>Where a cooperative meets. The badge of the island's owner hangs over its door.</summary>
[Building(BuildType.Cooperative)]
public sealed class BuildCoopGameObject : BuildGameObject
{
    private CoopBadgeItem? badgeItem;
    // null until something is shown, if only an empty gable
    private string? badge_str;

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        if (!MapManager.Instance.is_current_visit) CoopActivityDataManager.Instance.RequestActivityDate();
    }

    public override void OnClick()
    {
        int level = CooperativeConfig.instance!.min_level;
        if (PlayerDataManager.Instance.Player!.Level >= level) CooperativeView.Show();
        else HUDController.Tell("tips.levellimited", level);
    }

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        badgeItem = Node.InChildren<CoopBadgeItem>();
        // The new model's badge is still undrawn. Without this, an unchanged text would make
        // ShowBadge return early and leave it so.
        badge_str = null;
        ShowBadge();
    }

    public override void UpdatePerSecond()
    {
        base.UpdatePerSecond();
        ShowBadge();
    }

    private void ShowBadge()
    {
        var club = MapManager.Instance.is_current_visit ? CoopDataManager.Instance.GetVisitCoop() : CoopDataManager.Instance.GetClubInfo();
        string badge = club?.BadgeAndFlag ?? "";
        if (badge == badge_str) return;
        badge_str = badge;
        badgeItem?.SetData(badge, is_build: true, club?.CurrentLevel ?? 0);
    }
}
