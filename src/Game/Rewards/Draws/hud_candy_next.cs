namespace QuayMeadow.Game;

/// <summary>When the wheel of a Sweet House turns again.</summary>
public sealed class hud_candy_next : hud_object_info
{
    public Label txtName, txtTime;

    private BaseGameObject house = null!;
    private int shown;

    public static hud_candy_next? Show(BaseGameObject target)
    {
        var sign = HangOver<hud_candy_next>(nameof(hud_candy_next), target);
        sign?.SetData(target);
        return sign;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventConfig.EVENT_ON_CLICK_SCENE, tap =>
        {
            if (tap is not [BaseGameObject tapped, ..] || tapped != house) Hide();
        });
        Listen(EventConfig.EVENT_MAIN_MENU_HIDE, _ => Hide());
    }

    protected override void OnUpdate() => UpdateTime();

    private void SetData(BaseGameObject target)
    {
        house = target;
        shown = -1;
        txtName.Text = UtilsFunc.I18n(MapBuildingConfig.GetRow(target.GetConfigID())!.name);
        UpdateTime();
    }

    private void UpdateTime()
    {
        int left = (MapBuildingManager.Instance.GetCandyData(house.GetID())?.EndTime ?? 0) - TimeManager.Instance.GetServerTime();
        if (left < 0 || BuildCandyHouseGameObject.HasAdvert(house.GetID())) Hide();
        else if (left != shown) txtTime.Text = UtilsFunc.formatH2M2S2Timer(shown = left);
    }
}
