namespace QuayMeadow.Game;

/// <summary>A letter to all members of the player's cooperative.</summary>
public sealed class CoopSendMessView : WritingView
{
    public Node btn_send;
    public InputField tx_message;

    private static CoopDataManager Data => CoopDataManager.Instance;

    public override void OnShow()
    {
        EventListener.Get(btn_send).onClick = _ => Send();
        tx_message.Limit = CooperativeConfig.instance!.max_message;
        tx_message.Text = "";
    }

    private void Send()
    {
        if (string.IsNullOrWhiteSpace(tx_message.Text))
        {
            HUDController.Tell("Community_word_60");
            return;
        }
        Data.SendMemberMessage(tx_message.Text, Sent, Refused);
    }

    /// <summary>Mostly somebody else was quicker; the cooperative knows since when.</summary>
    protected override void Explain() => Data.RequestSelfCoopInfo(() =>
    {
        if (!Data.TellWaitForLetter()) base.Explain();
    });
}
