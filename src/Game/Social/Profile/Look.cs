namespace QuayMeadow.Game;

/// <summary>A face or a medal, and how the player stands to it.</summary>
/// <param name="Id">its row, and its item</param>
/// <param name="Desc">what it is, or how to get it</param>
public sealed record Look(int Id, List<string> Icon, string Desc, bool IsLocked, bool IsWorn, bool IsNew);

/// <summary>The cell of a <see cref="Look"/>. A tap chooses it; held, or locked, it says what it is.</summary>
public sealed class LookItem : Component
{
    public RawImage icon;
    public Node selected, new_tip, locked;

    private Look look = null!;
    private Action<Look> choose = null!;
    private StuffTipsItem tips = null!;
    // the tap that ends a long press chooses nothing
    private bool was_held;

    public void SetData(Look shown, StuffTipsItem says, Action<Look> chosen)
    {
        (look, tips, choose) = (shown, says, chosen);
        icon.SetTexture(look.Icon);
        icon.SetGreyColor(look.IsLocked);
        (selected.Active, new_tip.Active, locked.Active) = (look.IsWorn, look.IsNew, look.IsLocked);
    }

    protected override void OnCreate()
    {
        var finger = EventListener.Get(Node);
        finger.onPress = (_, pressed) => was_held &= !pressed;
        finger.onLongPress = (_, held) =>
        {
            if (held) Tell();
            else if (was_held) tips.Node.Active = false;
            was_held |= held;
        };
        finger.onClick = _ =>
        {
            if (was_held) return;
            if (look.IsLocked) Tell();
            else choose(look);
        };
    }

    private void Tell()
    {
        tips.ShowOver(Node, new(look.Id));
        tips.lblDesc.Text = look.Desc;
    }
}
