/*
 * Turns an item id into a fixed node for FlyTargets.Rewarded when that finds no widget in the main
 * menu; Claimed and Mined read the fields directly.
 */
namespace QuayMeadow.Game;

/// <summary>The places of the screen that items fly to, also while the main menu is away.</summary>
public sealed class EffectPosHelper : Component
{
    public Node pos_exp, pos_power, pos_gold, pos_gem, pos_bag, pos_store, pos_prize, pos_bomb, pos_pass, pos_special_collection;

    /// <summary>Only where an activity runs once more.</summary>
    [Unbound] public Node? pos_retro_shop;

    public Node GetTransformByItemId(int item_id, bool is_prize)
    {
        if (is_prize) return pos_prize;
        if (SpecialCollectionDataManager.Instance.IsSpecialItem(item_id)) return pos_special_collection;
        // Without a current coin this compares null with a number, which is false, and the id goes
        // on to the switch.
        if (ActivityRetroDataManager.Instance.GetCurMapRetroCoin()?.Id == item_id) return pos_retro_shop.Alive() ? pos_retro_shop : pos_bag;
        // The first match wins: a row with power_value 5 and type 8 gives pos_power, a missing row
        // pos_bag.
        return item_id switch
        {
            >= BagDataManager.BUILD_BEGIN => pos_store,
            ItemIds.Gem => pos_gem,
            ItemIds.Gold => pos_gold,
            ItemIds.Energy => pos_power,
            ItemIds.Exp => pos_exp,
            FlyTargets.PassExp => pos_pass,
            _ => ItemConfig.GetRow(item_id) switch
            {
                { power_value: > 0 } => pos_power,
                { type: 8 or 9 } => pos_exp,
                _ => pos_bag,
            },
        };
    }
}
