namespace QuayMeadow.Game;

/// <summary>What lies over the player's own map: the ways into everything else.</summary>
public sealed class MainMenuView : LayoutBase
{
    public Node btn_bag, btn_setting;

    public override bool IsStaticDepth => true;

    /// <param name="is_hide_tips">closes the tips of the screen too</param>
    public static void Show(bool is_hide_tips)
    {
        GUIManager.Instance.ShowLayout(LayoutType.MainMenuView);
        if (is_hide_tips) GUIManager.Instance.HUDController.HideUITips();
    }

    public override void OnShow()
    {
        EventListener.Get(btn_bag).onClick = static _ => GUIManager.Instance.ShowLayout(LayoutType.BagView);
        EventListener.Get(btn_setting).onClick = static _ => GUIManager.Instance.ShowLayout(LayoutType.SettingView);
    }
}
