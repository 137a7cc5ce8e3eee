namespace QuayMeadow.Game;

/// <summary>Leads to the maker's other game, while it wants players and there is one.</summary>
[MenuButton("btn_input_user", MenuPlace.Right, 7, Icon = "ui/compass")]
public sealed class InputUserMenuButton : MenuButton
{
    private static InputUserDataManager Data => InputUserDataManager.Instance;

    public override string[] RefreshAfter => [EventConfig.INPUT_USER_INFO];

    protected override bool IsOpen => Data.IsOnOffer;
    protected override int EndTime => Data.IsRegister() ? Data.FinishTime : 0;

    protected override void OnClick() => GUIManager.Instance.ShowLayout(LayoutType.InputUserView);
}
