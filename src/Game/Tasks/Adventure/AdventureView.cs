namespace QuayMeadow.Game;

/// <summary>The goals of the adventure, and the gifts along the points that they give.</summary>
public sealed class AdventureView : LayoutBase
{
    public Node btn_help;
    public Label tx_lv, tx_score;
    public Slider sli_progress;
    public AdventureGiftItem[] ad_gifts;
    /// <summary>What is in a gift that is not reached yet.</summary>
    public RewardItem gift_tips;
    public AdventureTipItem tips;
    public ListView adventureList;

    private static AdventureDataManager Track => AdventureDataManager.Instance;

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.AdventureView);

    public override void OnShow()
    {
        Listen(EventConfig.ADVENTURE_INFO_UPDATE, Refrush);
        EventListener.Get(btn_help).onClick = static _ => HelpView.Show(UtilsFunc.I18n("adventure.helper"));
        gift_tips.Node.Active = tips.Node.Active = false;
        // what has been reached since stands behind all that has not; once it is shown it is no news
        int news = Track.adventure_list.FindIndex(static it => Track.IsNews(it.id));
        InitListView();
        Refrush();
        adventureList.ResetPosition();
        if (news >= 0) adventureList.MoveToItemPos(news / AdventureGroupItem.Goals, false, 0, true);
    }

    /// <summary>What the player has seen here is no news in the menus any more.</summary>
    public override void OnHide() => EventManager.Instance.PostEvent(EventConfig.ADVENTURE_INFO_UPDATE);

    public void Refrush()
    {
        if (Track.GetAdventureInfo() is not { } info) return;
        tx_lv.Text = $"{info.Level}";
        SetGift();
        adventureList.ReloadData();
    }

    public void InitListView()
    {
        adventureList.item_temp.Active = false;
        adventureList.getItemCountHandler = static () => (Track.adventure_list.Count + AdventureGroupItem.Goals - 1) / AdventureGroupItem.Goals;
        adventureList.updateItemHandler = (cell, index) => cell.Get<AdventureGroupItem>()!.SetData(index, this);
    }

    public void SetGift()
    {
        var info = Track.GetAdventureInfo()!;
        int span = Track.GetScoreByLv(info.Level);
        tx_score.Text = span > 0 ? $"{Track.GetCurrentScore()}/{span}" : "";
        sli_progress.Value = Track.Progress;
        var gifts = AdventureLevelConfig.GetRow(info.Level)?.rewards ?? [];
        for (int i = 0; i < ad_gifts.Length; i++)
        {
            ad_gifts[i].Node.Active = i < gifts.Count && !Track.IsGetGiftByIndex(i);
            if (ad_gifts[i].Node.Active) SetGiftPos(gifts[i], ad_gifts[i], i);
        }
    }

    /// <summary>Puts a gift where the bar will be when it is reached.</summary>
    public void SetGiftPos(AdventureLevelConfig.sub_rewards reward, AdventureGiftItem gift, int index)
    {
        int lv = Track.GetAdventureInfo()!.Level, score = reward.score - AdventureDataManager.ScoreBefore(lv);
        gift.SetData(reward, (float)score / Math.Max(1, Track.GetScoreByLv(lv)), index, score);
        EventListener.Get(gift.Node).onLongPress = (slot, held) =>
        {
            gift_tips.Node.Active = held && !gift.IsReached;
            if (!gift_tips.Node.Active || AdventureRewardConfig.GetRow(reward.id) is not { } row) return;
            gift_tips.SetData(row.item_id[0], row.item_count[0], null);
            gift_tips.Node.Position = slot.Position;
        };
    }
}
