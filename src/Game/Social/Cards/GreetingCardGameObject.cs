namespace QuayMeadow.Game;

/// <summary>An easel with a card for those who come by.</summary>
[Building(BuildType.GreetingCard)]
public sealed class GreetingCardGameObject : BuildGameObject
{
    public GreetingCardGameObject() => AddSign(hud_greeting_card.Show, () => !MapManager.Instance.IsSimpleShowModel && Card == null);

    private Player.GreetingCard? Card => GreetingCardDataManager.Instance.GetCardInfoByResourceId(GetConfigID());

    public override void OnClick()
    {
        base.OnClick();
        GreetingCardView.Show(m_data);
    }

    /// <summary>Only the owner writes it.</summary>
    public override void OnClickOthers()
    {
        if (Card == null) Tell("greetingcard.ui.blank");
        else GreetingCardView.Show(m_data);
    }
}
