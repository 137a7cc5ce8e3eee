namespace QuayMeadow.Game;

/// <summary>The player's deeds are carved into it. A sign over it tells of rewards.</summary>
[Building(BuildType.Achievement)]
public sealed class BuildAchievementGameObject : BuildGameObject
{
    private readonly Listening listening = new();
    private hud_achievement_tips? hud_obj;

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        listening.To(EventConfig.BAG_INFO_UPDATE, EventCheckHUD);
        listening.To(EventConfig.EVENT_MAIN_MENU_SHOW, EventCheckHUD);
        listening.To(EventConfig.ACHIEVEMENT_INFO_UPDATE, EventCheckHUD);
        listening.To(EventConfig.EVENT_MAIN_MENU_HIDE, EventHideHUD);
    }

    public override void Clear()
    {
        base.Clear();
        listening.Stop();
        HideHUD();
    }

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        EventCheckHUD([]);
    }

    public override void OnClick() => GUIManager.Instance.ShowLayout(LayoutType.AchievementView);

    public void EventCheckHUD(object[] param)
    {
        if (!MapManager.Instance.is_current_visit && GUIManager.IsShow(LayoutType.MainMenuView) && AchievementDataManager.Instance.IsAnyClaimable) ShowHUD();
        else HideHUD();
    }

    public void EventHideHUD(object[] param) => HideHUD();

    public override void ShowHUD()
    {
        if (hud_obj != null) hud_obj.UpdatePosition();
        else hud_obj = hud_achievement_tips.Show(this);
    }

    public override void HideHUD()
    {
        hud_obj?.Hide();
        hud_obj = null;
    }
}
