/*
 * Fills one cell of an event's list: a find shows its picture, name and a button for more,
 * anything else a flat shape and question marks. SetData can run again on the same cell, so it
 * sets each of these both ways and closes the tips.
 */
namespace QuayMeadow.Game;

/// <summary>Something to be found. Before, nobody knows what it is.</summary>
public sealed class AchievementActivityTargetItem : Component
{
    private const string unknownString = "???";
    private const float FadeSeconds = 0.2f;
    private static readonly Colour Shadow = new(0.79f, 0.65f, 0.44f, 1);

    public RawImage icon;
    public Label txtName;
    public Node objDone;
    /// <summary>Tells more about what has been found.</summary>
    public CanvasGroup tips;
    public Node tips_mask, btn_tips;
    public Label lbl_tips_desc;

    public void SetData(int item_id, bool done)
    {
        var item = new BagItemData(item_id);
        icon.SetTexture(item.icon);
        icon.Material = done ? null : MaterialManager.Instance.ui_pureColor;
        icon.Colour = done ? Colour.White : Shadow;
        txtName.Text = done ? item.Name : unknownString;
        btn_tips.Active = objDone.Active = done;
        tips.Node.Active = false;
        EventListener.Get(btn_tips).onClick = _ => OpenTips(item.Desc);
        EventListener.Get(tips_mask).onClick = _ => CloseTips();
    }

    private void OpenTips(string desc)
    {
        lbl_tips_desc.Text = desc;
        // Must come before the panel is switched on: a closing fade that is still running ends in
        // switching it off, which would otherwise hide the words just opened.
        Tween.Kill(tips, complete: true);
        tips.Alpha = 0;
        tips.Node.Active = true;
        Tween.Fade(tips, 1, FadeSeconds);
    }

    private void CloseTips()
    {
        Tween.Kill(tips, complete: true);
        Tween.Fade(tips, 0, FadeSeconds).OnDone(() => tips.Node.Active = false);
    }
}
