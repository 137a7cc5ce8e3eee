namespace QuayMeadow.Game;

/// <summary>Announces a season, and leads to its pass.</summary>
public sealed class PassAdvanceShowView : LayoutBase
{
    public Label tx_title, tx_desc;
    /// <summary>The buildings that it is proud of.</summary>
    public RawImage[] buildings;

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.PassAdvanceShowView);

    public override void OnShow()
    {
        var data = PassDataManager.Instance;
        if (data.GetCurPassConfig() is not { } season) return;
        tx_title.Text = UtilsFunc.I18n("passbattle.title.27", UtilsFunc.I18n(season.name));
        tx_desc.Text = UtilsFunc.I18n(season.reward_desc);
        var proud = data.GetUnclaimedUniqueRewards();
        for (int i = 0; i < buildings.Length; i++)
        {
            buildings[i].Node.Active = i < proud.Count;
            if (i < proud.Count) buildings[i].SetTexture(new BagItemData(proud[i].item.ItemId).icon);
        }
    }

    public override void OnHide()
    {
        // a story has sent it away
        if (!StoryDataManager.Instance.IsCurrentStoryPlaying()) PassBattleView.Show();
    }
}
