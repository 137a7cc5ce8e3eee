namespace QuayMeadow.Game;

/// <summary>A gift on the bar of points. A tap takes it once it is reached.</summary>
public sealed class AdventureGiftItem : Component
{
    /// <summary>Says that it can be taken.</summary>
    public Node light_bg;
    public Label tx_score;

    public bool IsReached => light_bg.Active;

    /// <param name="reward">its row</param>
    /// <param name="pos_x">its place along the bar: 0 at the start, 1 at the end</param>
    /// <param name="index">its place in the level</param>
    /// <param name="score">the points that lead to it, from the start of the level</param>
    public void SetData(AdventureLevelConfig.sub_rewards reward, float pos_x, int index, float score)
    {
        light_bg.Active = AdventureDataManager.Instance.GetAdventureInfo()!.Score >= reward.score;
        tx_score.Text = $"{score}";
        var rect = Node.Rect!;
        rect.AnchorMin = rect.AnchorMax = new(pos_x, 0.5f);
        EventListener.Get(Node).onClick = _ =>
        {
            if (IsReached) AdventureDataManager.Instance.RequestReward(index);
        };
    }
}
