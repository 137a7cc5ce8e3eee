namespace QuayMeadow.Game;

/// <summary>The head of a band: which places it has, and what they bring.</summary>
public sealed class RankingListStageItem : Component
{
    public Label stage_name;
    public RewardItemEx[] rewards;

    public void SetData(RankingItemData row)
    {
        stage_name.Text = row.Name;
        RewardItemEx.Fill(rewards, [.. OrderRewardConfig.GetRow(row.Band.Reward)!.Contents]);
    }

    protected override void OnCreate()
    {
        foreach (var cell in rewards) EventListener.Get(cell.Node).onClick = it => RankingView.Tell(it, cell.item_id);
    }
}
