namespace QuayMeadow.Game;

/// <summary>Where the icon of an item flies: to what stands for it in the main menu, or to a fixed place while that is away.</summary>
public static class FlyTargets
{
    public const int PassExp = 11000;
    private const int BoughtGems = 12, BoughtEnergy = 13;

    private static EffectPosHelper Places => GUIManager.Instance.posHelper;
    private static Node? Menu => GUIManager.Live<MainMenuView>()?.Node;

    /// <summary>Of something that the player takes.</summary>
    /// <param name="to_prizes">buildings wait among the prizes, not in the shop</param>
    public static Node Claimed(BagItemData item, bool to_prizes)
    {
        var (widget, place) = item switch
        {
            { type: not BagItemType.item } => (to_prizes ? "btn_prize" : "btn_shop", Places.pos_store),
            { Id: ItemIds.Gem } => ("obj_gem", Places.pos_bag),
            { Id: ItemIds.Gold } => ("obj_gold", Places.pos_bag),
            _ when item.IsAddPower() => ("img_power", Places.pos_power),
            { Id: PassExp } => ("btn_pass_battle", Places.pos_pass),
            _ when IsForProfile(item) => ("avatar", Places.pos_exp),
            _ => ("btn_bag", Places.pos_bag),
        };
        return FaceOf(widget) ?? place;
    }

    /// <summary>Of a reward that falls to its place.</summary>
    public static Node Rewarded(BagItemData item, bool is_prize)
    {
        var widget = item switch
        {
            { Id: ItemIds.HarbourPay } => null,
            _ when is_prize => "btn_prize",
            { type: not BagItemType.item } => "btn_shop",
            _ when ActivityRetroDataManager.Instance.GetCurMapRetroCoin()?.Id == item.Id => "btn_retro_shop",
            { Id: ItemIds.Gem or BoughtGems } => "spr_gem_icon",
            { Id: ItemIds.Gold } => "spr_gold_icon",
            { Id: BoughtEnergy } => "img_power",
            { Id: ItemIds.Exp } => "btn_exp",
            _ when item.IsAddPower() => "img_power",
            _ => "btn_bag",
        };
        return FaceOf(widget) ?? Places.GetTransformByItemId(item.Id, is_prize);
    }

    /// <summary>Of what drops on the map: the place, and what answers there; nothing does while the main menu is away.</summary>
    public static (Node place, Node? widget) Mined(BagItemData item)
    {
        var (place, widget) = item switch
        {
            { Id: ItemIds.Gem } => (Places.pos_gem, "spr_gem_icon"),
            { Id: ItemIds.Gold } => (Places.pos_gold, "spr_gold_icon"),
            { Id: ItemIds.Exp } => (Places.pos_exp, "avatar"),
            { Id: ItemIds.Popper } => (Places.pos_bomb, "btn_bomb"),
            { Id: PassExp } => (Places.pos_pass, "btn_pass_battle"),
            _ when SpecialCollectionDataManager.Instance.IsSpecialItem(item.Id) => (Places.pos_special_collection, "btn_special_chest"),
            _ when item.IsAddPower() => (Places.pos_power, "img_power"),
            { type: BagItemType.building } => (Places.pos_prize, "btn_prize"),
            _ when IsForProfile(item) => (Places.pos_exp, "avatar"),
            _ => (Places.pos_bag, "btn_bag"),
        };
        return (place, FaceOf(widget));
    }

    /// <summary>Portraits and medals.</summary>
    private static bool IsForProfile(BagItemData item) => item.ItemConfig is { type: 8 or 9 };

    /// <summary>What is seen of a part of the main menu: a button's face, or the part itself.</summary>
    private static Node? FaceOf(string? widget) =>
        widget != null && Menu is { } menu && Below(menu, widget) is { } found ? found.Find("face") ?? found : null;

    private static Node? Below(Node root, string name)
    {
        for (int i = 0; i < root.ChildCount; i++)
            if (root.Child(i) is var child && (child.Name == name ? child : Below(child, name)) is { } found) return found;
        return null;
    }
}
