namespace QuayMeadow.Game;

/// <summary>Says that the Wishing Pond has a gift, or that there is enough for a wish.</summary>
public sealed class HudWishingPond : hud_object_info
{
    /// <summary>What the pond takes first.</summary>
    public RawImage pond;
    public Node prize;

    public static HudWishingPond? ShowGift(BaseGameObject target) => Show(target, is_gift: true);
    public static HudWishingPond? ShowWish(BaseGameObject target) => Show(target, is_gift: false);

    private static HudWishingPond? Show(BaseGameObject target, bool is_gift)
    {
        var sign = HangOver<HudWishingPond>("hud_wishing_pond", target);
        if (sign == null) return null;
        sign.prize.Active = is_gift;
        sign.pond.Node.Active = !is_gift;
        if (WishingPoolConfig.GetRow(target.Data.resource_id) is { cost_ids: [var first, ..] }) sign.pond.SetTexture(new BagItemData(first).icon);
        return sign;
    }
}
