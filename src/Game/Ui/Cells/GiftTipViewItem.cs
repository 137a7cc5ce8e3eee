namespace QuayMeadow.Game;

/// <summary>A reward among the contents of a gift.</summary>
public sealed class GiftTipViewItem : RewardItem;
