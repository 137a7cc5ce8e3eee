/*
 * Wires up the controls of a page so that each shows its effect in a label, and starts the tweens
 * that run without a player. The buttons share one handler, Tell, which decides by the node's name
 * what happens beyond the label. The two bars go through Fill, and the item slots are clones of
 * one template.
 */
using QuayMeadow.Engine;
using QuayMeadow.Game;

namespace QuayMeadow.Gallery;

/// <summary>What a player can press, choose, type and pull.</summary>
public sealed class WidgetsPage : Component
{
    public Node kinds, round, rings, slot;
    public Label told, percent;
    public Toggle music, spring;
    public Dropdown language;
    public InputField player, amount;
    public Slider volume, energy, growth;
    public Image cooldown;

    protected override void OnStart()
    {
        // Only direct children get the handler, and it receives the pressed node, so one method
        // serves both rows.
        foreach (var row in (ReadOnlySpan<Node>)[kinds, round])
            for (int i = 0; i < row.ChildCount; i++) EventListener.Get(row.Child(i)).onClick = Tell;

        music.Changed = on => told.Text = on ? "Music on" : "Music off";
        music.SetQuietly(true);
        spring.SetQuietly(true);
        language.Options = ["English", "中文", "Quayside"];
        player.Limit = 12;
        // The name is free input, so it goes through Markup.Plain before it joins the label's
        // text.
        player.EndEdit = name => told.Text = $"Ahoy, {Markup.Plain(name)}!";
        (amount.DigitsOnly, amount.Limit) = (true, 6);

        volume.Changed = value => percent.Text = $"{value:P0}";
        volume.Value = 0.6f;
        // Text and value are given apart, so they have to be kept in step by hand: 118 / 120 is
        // about 0.98.
        Fill(energy, "118/120", 0.98f);
        Fill(growth, "3 min", 0.45f);
        Tween.Fill(cooldown, 0, 4).Ease(Ease.Linear).Loops(-1);
        // A full turn ends where it began, so the loop shows no jump.
        Tween.Turn(rings.Find("spinner")!, -360, 1.5f).Ease(Ease.Linear).Loops(-1);

        for (int item = 10030; item < 10042; item++)
        {
            var copy = slot.Clone(slot.Parent!.Find("Content")!);
            copy.Find("icon")!.Get<Image>()!.SetSprite("itemicon", item.ToString());
            copy.Active = true;
        }
    }

    private void Tell(Node button)
    {
        told.Text = $"You pressed “{button.Name}”";
        if (button.Name == "tip") GUIManager.Instance.HUDController.AddStaticTips("The tide is turning", "gallery", true);
        if (button.Name == "dialog")
            ConfirmView.Ask("A question", "Shall we row over to the old lighthouse before the tide turns?",
                () => told.Text = "Off we go!", () => told.Text = "Another day, then", "Cast off", "Stay");
    }

    private static void Fill(Slider bar, string text, float value)
    {
        bar.Node.Find("label")!.Get<Label>()!.Text = text;
        bar.Value = value;
    }
}
