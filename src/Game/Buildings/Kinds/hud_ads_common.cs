namespace QuayMeadow.Game;

/// <summary>Says over a building that an advert is to be had there. A tap on it is a tap on the building.</summary>
public class hud_ads_common : hud_object_info
{
    public static readonly string bundle_name = "layout", asset_name = nameof(hud_ads_common);

    /// <summary>Null when its layout is missing. Who shows it hides it.</summary>
    public static hud_ads_common? Show(BaseGameObjectData follow_data) => Show<hud_ads_common>(asset_name, follow_data);

    public void SetData(BaseGameObjectData follow_data)
    {
        UpdatePosition(follow_data);
        EventListener.Get(Node).onClick = _ => follow_data.mBaseGameObject?.OnClick();
    }

    public override void Hide()
    {
        if (this.Alive()) Drop();
    }

    protected static T? Show<T>(string asset, BaseGameObjectData follow_data) where T : hud_ads_common
    {
        var bubble = Take<T>(asset, GUIManager.Instance.HUDController.MapSigns);
        bubble?.SetData(follow_data);
        return bubble;
    }
}
