namespace QuayMeadow.Game;

/// <summary>The mailbox on the home island.</summary>
[Building(BuildType.MailGameObject)]
public sealed class MailGameObject : BuildGameObject
{
    public MailGameObject() => AddSign(MailBubble.Show, when: IsWorking);

    /// <summary>Nobody is called to it who is still being shown around.</summary>
    public override bool IsWorking() => !MapManager.Instance.is_current_visit && StoryDataManager.Instance.HasRevealed(StoryDataManager.FirstOrder, last_level: 2) && MailDataManager.Instance.UnclaimedOrUnreadExist();

    public override bool IsCalling => IsWorking();

    public override void OnClick() => MailView.Show(MailView.TglType.Auto);
}

/// <summary>Says that there is mail.</summary>
public sealed class MailBubble : hud_object_info
{
    protected override bool IsKeptBelowMenu => true;

    public static MailBubble? Show(BaseGameObject target) => HangOver<MailBubble>("mail_bubble", target);
}
