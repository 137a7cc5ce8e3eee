using System.Numerics;
using Player;

namespace QuayMeadow.Game;

/// <summary>What a place of the merchant ship's hold wants and pays.</summary>
public sealed class ShipDealInfoItem : CargoTips
{
    private int index;

    protected override bool CanAskForHelp => Data.CanIndexSendHelp(index);

    protected override Queue<Vector3> AnimStartPos => MerchantShipView.AnimStartPos;

    private static OrderMerchantShipDataManager Data => OrderMerchantShipDataManager.Instance;

    /// <param name="trans_parent">the place's picture</param>
    /// <param name="deal_info">what it wants</param>
    /// <param name="cur_index">which place of the hold it is, from 0</param>
    /// <param name="is_top">opens above it, not below</param>
    public void SetData(Node trans_parent, OrderHelp deal_info, int cur_index, bool is_top)
    {
        index = cur_index;
        var worth = ItemOrderConfig.GetRow(deal_info.ItemId)!;
        Open(trans_parent, deal_info, below: !is_top, worth.gold_num * deal_info.ItemNum, worth.exp_num * deal_info.ItemNum);
    }

    protected override void Load(CargoPay pay, Action done) => Data.RequestLoad(index, pay, done);

    protected override void AskForHelp() => Data.RequestHelp(index);
}
