/*
 * Presents the lots that a search has brought and sells one of them. SetData takes the current
 * offers and either fills the cells at once or starts a coroutine that flips random goods before
 * each lot is revealed. While that runs, is_searching makes the close and search taps do nothing
 * and the buttons are marked unusable; both are released when the last lot lies open. A purchase
 * ends by closing this window together with the search window beneath it.
 */
using System.Collections;
using Player;

namespace QuayMeadow.Game;

/// <summary>What Silas has found: three lots, of which he sells one. He makes a show of it.</summary>
public sealed class BusinessmanSearchResultView : LayoutBase
{
    private const float StepSeconds = 0.12f;
    private const int FirstFlips = 6;

    public Node mask, btn_close, btn_search;
    public BusinessmanResultItem[] st_Result;
    public Label tx_search;

    private List<BusinessmanMarketBlock> offers = [];
    private bool is_searching;

    /// <param name="is_search">he has just been sent, so it is to be seen how he looks for it</param>
    public static void Show(bool is_search) => GUIManager.Instance.ShowLayout<BusinessmanSearchResultView>(view => view.SetData(is_search));

    public override void OnHide() => StopRoutines();

    protected override void OnCreate()
    {
        base.OnCreate();
        EventListener.Get(mask).onClick = EventListener.Get(btn_close).onClick = _ => { if (!is_searching) HideBoth(); };
        // the search lies below it
        EventListener.Get(btn_search).onClick = _ => { if (!is_searching) Hide(); };
        // The index is looked up at the tap, because offers is replaced on each SetData; a cell
        // past the end of the list does nothing.
        foreach (var (i, cell) in st_Result.Index()) EventListener.Get(cell.btn_buy).onClick = _ => { if (i < offers.Count) Buy(cell, offers[i]); };
    }

    private void SetData(bool is_search)
    {
        // A copy, so that the indices used by the animation and the buy buttons do not shift if
        // the manager's own list changes; null becomes an empty list.
        offers = [.. BusinessmanMarketDataManager.Instance.GetBusinessmanBlocksInfo() ?? []];
        // Buy switches off the icon of the sold lot, and the cells are used again the next time.
        foreach (var cell in st_Result) cell.icon.Enabled = true;
        // he makes a show of three lots; fewer are just there
        if (is_search && offers.Count == st_Result.Length && offers[0].Count > 0) StartRoutine(SearchAnimation());
        else
        {
            SetSearching(false);
            ShowSeachResult();
        }
    }

    private IEnumerator SearchAnimation()
    {
        SetSearching(true);
        foreach (var cell in st_Result) cell.Clear();
        int[] pool = [.. BusinessmanMarketDataManager.TatalItem];
        foreach (var (i, cell) in st_Result.Index())
        {
            // Each cell flips once more than the one before: 6, 7 and 8 flips for three cells.
            // With a step after each flip and each reveal that is 24 steps of 0.12 s, about 2.9 s.
            for (int flips = FirstFlips + i; flips > 0; flips--)
            {
                cell.Flip(Random.Shared.GetItems(pool, 1)[0]);
                yield return Wait.Seconds(StepSeconds);
            }
            cell.SetData(offers[i]);
            yield return Wait.Seconds(StepSeconds);
        }
        SetSearching(false);
    }

    private void ShowSeachResult()
    {
        foreach (var (cell, offer) in st_Result.Zip(offers)) cell.SetData(offer);
    }

    private void SetSearching(bool searching)
    {
        is_searching = searching;
        tx_search.Text = UtilsFunc.I18n(searching ? "businessmanmarket.tips8" : "businessmanmarket.tips9");
        SetUsable(!searching);
    }

    private void SetUsable(bool usable)
    {
        btn_search.Get<PressFeel>()!.Usable = usable;
        foreach (var cell in st_Result) cell.btn_buy.Get<PressFeel>()!.Usable = usable;
    }

    /// <summary>He sells one of them; the other two he takes away.</summary>
    private void Buy(BusinessmanResultItem cell, BusinessmanMarketBlock offer)
    {
        var close = WhileOpen(HideBoth);
        var empty = WhileOpen(() =>
        {
            SetUsable(false);
            cell.icon.Enabled = false;
        });
        BusinessmanMarketDataManager.Instance.RequestBuy(offer, is_found: true, () =>
        {
            empty();
            var item = new BagItemData(BusinessmanMarketDataManager.GetItemIdByConfigId(offer.Item));
            UIItemAnimationManager.Instance.PlayClaimItemAnim(item, UIItemAnimationManager.PlaceOf(cell.icon.Node), close);
        });
    }

    private void HideBoth()
    {
        Hide();
        GUIManager.Instance.HideLayout(LayoutType.BusinessmanSearchView);
    }
}
