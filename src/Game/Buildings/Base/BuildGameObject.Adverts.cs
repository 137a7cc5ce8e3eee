using Player;

namespace QuayMeadow.Game;

// The bubble over it for as long as an advert is on offer there. Where there is no menu, the map may be out of sight.
public partial class BuildGameObject
{
    private hud_ads_common? ads_bubble;

    protected virtual hud_ads_common? MakeAdvertBubble() => hud_ads_common.Show(m_data);

    protected void ShowAdvert(AdsUIType place)
    {
        if (AdsDataManager.Instance.GetAdsByType(place) == null || !GUIManager.IsShow(LayoutType.MainMenuView)) HideAdvert();
        else if (!isHUDShow)
        {
            ads_bubble = MakeAdvertBubble();
            EventManager.Instance.RegisterEvent(EventConfig.EVENT_MAIN_MENU_HIDE, OnMenuHidden);
            ShowHUD();
        }
    }

    private void OnMenuHidden(object[] _) => HideAdvert();

    private void HideAdvert()
    {
        if (ads_bubble == null) return;
        EventManager.Instance.UnRegisterEvent(EventConfig.EVENT_MAIN_MENU_HIDE, OnMenuHidden);
        ads_bubble.Hide();
        ads_bubble = null;
        HideHUD();
    }
}
