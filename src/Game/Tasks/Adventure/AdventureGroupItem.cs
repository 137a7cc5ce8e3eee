namespace QuayMeadow.Game;

/// <summary>Goals of the adventure, one above the other: a cell of their list.</summary>
public sealed class AdventureGroupItem : Component
{
    /// <summary>In each cell.</summary>
    public const int Goals = 2;

    public AdventureItem[] items;

    public void SetData(int index, AdventureView ad_view)
    {
        var list = ad_view.adventureList;
        // the list fills one more than it shows
        bool in_view = index * (list.cellSize + list.cellInterval) + list.Content.Rect!.Anchored.X < list.rectTrans.Size.X;
        var goals = AdventureDataManager.Instance.adventure_list;
        for (int i = 0; i < items.Length; i++)
        {
            int goal = Goals * index + i;
            items[i].Node.Active = goal < goals.Count;
            if (goal >= goals.Count) continue;
            items[i].SetData(goal, ad_view);
            if (in_view && items[i].scroll.Active) AdventureDataManager.Instance.SaveCompleteID(items[i].ID);
        }
    }
}
