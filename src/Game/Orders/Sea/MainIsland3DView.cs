using Player;

namespace QuayMeadow.Game;

/// <summary>What lies over the sea: the counters, the boats and the way home.</summary>
public sealed class MainIsland3DView : LayoutBase
{
    public MainMenuExpObj btn_exp;
    public MainMenuGoldGemObj obj_gold, obj_gem;
    public Node btn_return, btn_ship, obj_new, obj_ads;

    public override bool IsStaticDepth => true;

    public override void OnShow()
    {
        Listen(EventConfig.PLAYER_INFO_UPDATE, Refresh);
        Listen(EventConfig.ISLAND_INFO_UPDATE, Refresh);
        EventListener.Get(btn_return).onClick = static _ => Island3dRoot.UnLoad();
        EventListener.Get(btn_ship).onClick = static _ => IslandOverviewView.Show();
        Refresh();
    }

    public void Refresh()
    {
        btn_exp.Refresh();
        obj_gold.Refresh();
        obj_gem.Refresh();
        // nobody gets anywhere without the first boat, and it is free
        obj_new.Active = IslandDataManager.Instance.GetShipsInfo() is { Count: 0 };
    }

    protected override void OnUpdate() => obj_ads.Active = AdsDataManager.Instance.GetAdsByType(AdsUIType.Island) != null;
}
