using Player;

namespace QuayMeadow.Game;

// The bubble over it for as long as an advert is on offer there.
public partial class BuildGameObject
{
    private hud_ads_common? ads_bubble;

    protected virtual hud_ads_common? MakeAdvertBubble() => hud_ads_common.Show(m_data);

    protected void ShowAdvert(AdsUIType place)
    {
        if (AdsDataManager.Instance.GetAdsByType(place) == null) HideAdvert();
        else if (!isHUDShow)
        {
            ads_bubble = MakeAdvertBubble();
            ShowHUD();
        }
    }

    private void HideAdvert()
    {
        if (ads_bubble == null) return;
        ads_bubble.Hide();
        ads_bubble = null;
        HideHUD();
    }
}
