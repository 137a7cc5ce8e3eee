using System.Collections;

namespace QuayMeadow.Game;

/// <summary>The bubble over a hungry animal shows what it eats, and leads there.</summary>
public sealed class FindingFeedHud : hud_object_info
{
    private const string Asset = "hud_find_feed";
    private const int FeedBarn = 20019;
    private const float FrameSeconds = 0.02f;

    public RawImage tex_icon;
    /// <summary>Its pictures while it opens and closes.</summary>
    public Sprite[] Showlist, HideList;
    private ShowState show_state;

    public enum ShowState { None = 0, Show = 1, Hide = 2 }

    public static FindingFeedHud? Show(BaseGameObject animal, int feed)
    {
        var bubble = HangOver<FindingFeedHud>(Asset, animal);
        if (bubble == null) return null;
        bubble.UpdateData(feed);
        bubble.show_state = ShowState.Show;
        bubble.RefreshAnim();
        return bubble;
    }

    /// <param name="building_id">the feed</param>
    public void UpdateData(int building_id)
    {
        tex_icon.SetTexture(new BagItemData(building_id).icon);
        EventListener.Get(Node).onClick = _ => LeadTo(building_id);
    }

    /// <summary>To the feed in the bag, or to where it is made.</summary>
    public static void LeadTo(int feed)
    {
        if (BagDataManager.Instance.GetItemCountById(feed) > 0) MarketView.Show(feed);
        else TaskDataManager.Instance.GotoBuilding(FeedBarn, compose_id: feed);
    }

    /// <summary>Opens or closes, once for each change.</summary>
    public void RefreshAnim()
    {
        if (show_state == ShowState.None) return;
        StopRoutines();
        StartRoutine(Play(show_state == ShowState.Show));
        show_state = ShowState.None;
    }

    protected override void Leave(Action gone)
    {
        show_state = ShowState.Hide;
        RefreshAnim();
        After(HideList.Length * FrameSeconds, gone);
    }

    private IEnumerator Play(bool opens)
    {
        var bubble = Node.Get<Image>()!;
        if (opens) bubble.Enabled = true;
        else tex_icon.Node.Active = false;
        foreach (var frame in opens ? Showlist : HideList)
        {
            bubble.Sprite = frame;
            yield return Wait.Seconds(FrameSeconds);
        }
        if (opens) tex_icon.Node.Active = true;
        else bubble.Enabled = false;
    }
}
