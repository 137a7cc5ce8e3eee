/*
 * Clones a template node for each text look, so a new name in TextLook.Names gets its sample
 * without a change here, then starts two endless tweens.
 */
using QuayMeadow.Engine;

namespace QuayMeadow.Gallery;

/// <summary>Every text style by its name, and what texts can do.</summary>
public sealed class TextsPage : Component
{
    public Node look;
    public Label typed, counted;

    protected override void OnStart()
    {
        foreach (string name in TextLook.Names)
        {
            var copy = look.Clone();
            copy.Find("sample")!.Get<Label>()!.Look = name;
            copy.Find("label")!.Get<Label>()!.Text = name;
            copy.Active = true;
        }
        Tween.Text(typed, "Every rope on this quay has a story, and most of them are <color=#1f7d71><b>knots</b></color>.", 4).Ease(Ease.Linear).Loops(-1);
        // The tween runs over plain numbers; N0 makes the text, with group separators and no
        // decimals.
        Tween.To(() => 0, value => counted.Text = $"{value:N0}", 48250, 4).Loops(-1);
    }
}
