/*
 * Shows the won prizes or the gifts in one list, switched by two tabs. A tap on a tab, through
 * SetSelect, and a BAG_INFO_UPDATE event both end in EventRefresh, which reads the bag anew and
 * reloads the list. The list handlers read the prizes field, so it has to be set before
 * ReloadData.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>What the player has won and not yet taken, or found a place for.</summary>
public sealed class PrizeClaimView : LayoutBase
{
    private const int Prizes = 1, Gifts = 2;

    private List<Prize> prizes = [];
    private int cur_select_index;

    public Node empty;
    public ToggleTag btnPrize, btnGift;
    public ListView gv_prizes;

    public override void OnShow()
    {
        EventListener.Get(btnPrize.obj).onClick = _ => SetSelect(0);
        EventListener.Get(btnGift.obj).onClick = _ => SetSelect(1);
        gv_prizes.item_temp.Active = false;
        gv_prizes.getItemCountHandler = () => prizes.Count;
        gv_prizes.updateItemHandler = (cell, index) => cell.Get<PrizeClaimUIItem>()!.SetData(prizes[index]);
        Listen(EventConfig.BAG_INFO_UPDATE, EventRefresh);
        // Comes last, as it fills the list at once through the handlers set above. Without prizes
        // the gifts open, even if there are none either.
        SetSelect(Of(Prizes).Count > 0 ? 0 : 1);
    }

    /// <param name="index">0 = prizes, 1 = gifts</param>
    public void SetSelect(int index)
    {
        cur_select_index = index;
        ToggleTag.Select([btnPrize, btnGift], index);
        EventRefresh();
    }

    public void EventRefresh()
    {
        var (won, given) = (Of(Prizes), Of(Gifts));
        prizes = cur_select_index == 0 ? won : given;
        // A tab is flagged only while the other one is open: with 2 gifts and index 0, btnGift
        // gets the flag.
        btnPrize.NewFlag.Active = cur_select_index != 0 && won.Count > 0;
        btnGift.NewFlag.Active = cur_select_index != 1 && given.Count > 0;
        empty.Active = prizes.Count == 0;
        gv_prizes.ReloadData();
        gv_prizes.ResetPosition();
    }

    private static List<Prize> Of(int type) => BagDataManager.Instance.GetPrizes().FindAll(it => it.PrizeType == type);
}
