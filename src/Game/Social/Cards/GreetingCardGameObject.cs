namespace QuayMeadow.Game;

/// <summary>An easel with a card for those who come by.</summary>
[Building(BuildType.GreetingCard)]
public sealed class GreetingCardGameObject : BuildGameObject
{
    public GreetingCardGameObject() => AddSign(hud_greeting_card.Show, () => !MapManager.Instance.IsSimpleShowModel && !IsWritten);

    private bool IsWritten => GreetingCardDataManager.Instance.IsCardEdited(GetConfigID());

    public override void OnClick() => GreetingCardView.Show(m_data);

    /// <summary>Only the owner writes it.</summary>
    public override void OnClickOthers()
    {
        if (IsWritten) GreetingCardView.Show(m_data);
        else Tell("greetingcard.ui.blank");
    }
}
