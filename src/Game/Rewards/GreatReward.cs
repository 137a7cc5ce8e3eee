namespace QuayMeadow.Game;

/// <summary>A reward that is worth a window of its own: large, in the light, with what there is to say about it.</summary>
public sealed class GreatReward : Component
{
    public RawImage icon;
    public Label lbl_title, txtName, txtTips;

    /// <param name="id">an item, building or chest</param>
    /// <param name="title">already in the player's language, like the other texts</param>
    /// <param name="name">below the picture</param>
    /// <param name="tips">below the name</param>
    public void SetData(int id, string title, string name, string tips)
    {
        icon.SetTexture(new BagItemData(id).icon);
        lbl_title.Text = title;
        txtName.Text = name;
        txtTips.Text = tips;
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.task_finish_appear);
    }
}
