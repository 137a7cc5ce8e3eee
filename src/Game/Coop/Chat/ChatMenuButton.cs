namespace QuayMeadow.Game;

/// <summary>Opens the cooperative's chat, at home as well as on others' islands, and tells how much has been said since.</summary>
[MenuButton("btn_chat", MenuPlace.People, 4, Icon = "ui/chat")]
public sealed class ChatMenuButton : MenuButton
{
    public override string[] RefreshAfter =>
        [EventConfig.CHAT_INFO_UPDATE, EventConfig.CHAT_VIEW_SHOW_HIDE, EventConfig.COOMPERATIVE_INFO_UPDATE, EventConfig.COOMPERATIVE_MESSAGE_INFO];

    protected override bool IsOpen => PlayerDataManager.Instance.Player?.Level >= CooperativeConfig.instance!.min_level && !ChatView.IsOpen;

    /// <summary>A letter comes before lines.</summary>
    protected override bool HasNews => CoopDataManager.Instance.new_message || NewsCount > 0;
    protected override int NewsCount => CoopDataManager.Instance.IsHaveCoop() && !CoopDataManager.Instance.new_message ? ChatDataManager.Instance.GetNewMessageCount() : 0;

    protected override void OnClick() => GUIManager.Instance.ShowLayout(LayoutType.ChatView);
}
