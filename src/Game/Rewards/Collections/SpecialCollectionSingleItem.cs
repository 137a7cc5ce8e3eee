/*
 * Shows one special piece, grey until found. Its number adds the copies in the bag to the times
 * its set was handed in, so a piece stays lit after it is given away.
 */
namespace QuayMeadow.Game;

/// <summary>The place of a special piece. A shadow stands there until it is found.</summary>
public sealed class SpecialCollectionSingleItem : Component
{
    /// <summary>What it lies on.</summary>
    public Image Counter;
    public Sprite[] sprCounter;

    public RawImage imgIcon;
    public Label txtNum;
    public Node objMark;

    public void SetData(int item_id)
    {
        var (item, found) = (new BagItemData(item_id), SpecialCollectionDataManager.Instance.FoundOf(item_id));
        Counter.Node.Active = txtNum.Node.Active = found > 0;
        // Counters beyond the last sprite use the last: with three sprites, 5 becomes index 2.
        Counter.Sprite = sprCounter[Math.Min(item.ItemConfig!.spe_collect_counter, sprCounter.Length - 1)];
        imgIcon.SetTexture(item.icon);
        imgIcon.SetGreyColor(found < 1);
        txtNum.Text = $"{found}";
        // Asking also notes a marked piece as looked at, so its mark goes when the view closes.
        objMark.Active = SpecialCollectionDataManager.Instance.IsNewSpecialItem(item_id);
        EventListener.Get(imgIcon.Node).onClick = _ =>
        {
            if (found > 0) SpecialItemShowView.Show(item_id);
            else HUDController.Tell("ui.collection.tip");
        };
    }
}
