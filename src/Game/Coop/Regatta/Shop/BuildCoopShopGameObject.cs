namespace QuayMeadow.Game;

/// <summary>Where the coins of the regatta are spent. It points at itself when a season has brought new goods.</summary>
[Building(BuildType.CoopShop)]
public sealed class BuildCoopShopGameObject : BuildGameObject
{
    public BuildCoopShopGameObject() => AddSign(hud_coop_shop_tips.Show, static () => CoopShopDataManager.HasNewGoods);

    public override void OnClick() => GUIManager.Instance.ShowLayout(LayoutType.CoopShopView);
}

/// <summary>Says that the regatta's shop has new goods.</summary>
public sealed class hud_coop_shop_tips : hud_object_info
{
    public static hud_coop_shop_tips? Show(BaseGameObject target) => HangOver<hud_coop_shop_tips>(nameof(hud_coop_shop_tips), target);
}
