namespace QuayMeadow.Game;

/// <summary>Leads to the packs on offer, and tells how long they still are.</summary>
[MenuButton("btn_gift", MenuPlace.Right, 1, Icon = "ui/offer")]
public sealed class MainMenuGiftButton : MenuButton
{
    public const string GIFT_DATA_UPDATE = nameof(GIFT_DATA_UPDATE);

    public override string[] RefreshAfter => [GIFT_DATA_UPDATE];

    protected override bool IsOpen => EndTime != 0 && StoryDataManager.Instance.HasRevealed(StoryDataManager.BagStory);
    protected override int EndTime => GiftView.OfferEnds;

    protected override void OnClick() => GiftView.Show();
}
