namespace QuayMeadow.Game;

/// <summary>Which tasks pay more this season, beside whatever was tapped: below it in the upper half of the screen, else above.</summary>
public sealed class CoopSpecialTaskTips : Component
{
    private const float Distance = 46;

    public Node bubble, up_arrow, down_arrow;
    public Label tx_bonus;
    public RewardItem[] rew_item;

    public void ShowOver(Node over)
    {
        // the touch that led here may have begun to close it
        Node.Active = false;
        tx_bonus.Text = UtilsFunc.I18n("ui.regatta.season.title", CoopActivityDataManager.SeasonBonus);
        var rows = CoopActivityDataManager.Instance.SeasonShowTask;
        for (int i = 0; i < rew_item.Length; i++)
        {
            rew_item[i].Node.Active = i < rows.Length;
            if (i >= rows.Length) continue;
            rew_item[i].imgIcon.SetTexture(rows[i].GetIcon());
            rew_item[i].txtDesc!.Text = rows[i].GetDesc() ?? "";
        }
        Node.Position = over.Position;
        bool hangs = GUIManager.Instance.ugui_cache_root.ToLocal(new(over.Position.X, over.Position.Y)).Y > 0;
        (up_arrow.Active, down_arrow.Active) = (hangs, !hangs);
        bubble.Rect!.Pivot = new(0.5f, hangs ? 1 : 0);
        bubble.Rect.Anchored = new(0, hangs ? -Distance : Distance);
        Node.Active = true;
    }
}
