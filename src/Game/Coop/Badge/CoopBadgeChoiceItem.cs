using System.Globalization;

namespace QuayMeadow.Game;

/// <summary>Turns the pages of one part of a badge.</summary>
public sealed class CoopBadgeChoiceItem : Component
{
    public Label num;
    public Node left, right;
    public RawImage icon;
    /// <summary>The cooperative has not earned it yet.</summary>
    public Node go_lock;

    private List<CooperativeAvatarConfig> parts = [];
    private int index;

    private CooperativeAvatarConfig Part => parts[index];

    public bool IsEarned => CoopDataManager.Instance.IsUnlockByCoopAvatarConfig(Part);
    public string HowToEarn => UtilsFunc.I18n(Part.desc, CoopDataManager.Instance.UnlockCoopAvatarProgress(Part));

    /// <param name="parts">all that there are, at least one</param>
    /// <param name="id">the one that is shown first</param>
    /// <param name="chosen">gets the id of each further one</param>
    public void SetData(List<CooperativeAvatarConfig> parts, int id, Action<int> chosen)
    {
        this.parts = parts;
        index = Math.Max(0, parts.FindIndex(it => it.id == id));
        EventListener.Get(left).onClick = _ => Turn(-1, chosen);
        EventListener.Get(right).onClick = _ => Turn(1, chosen);
        Refresh();
    }

    private void Turn(int way, Action<int> chosen)
    {
        index = (index + way + parts.Count) % parts.Count;
        Refresh();
        chosen(Part.id);
    }

    private void Refresh()
    {
        num.Text = string.Create(CultureInfo.InvariantCulture, $"{index + 1}/{parts.Count}");
        icon.SetTexture(Part.type == 1 ? CoopBadgeItem.FrameOf(Part, Part.icon, CoopDataManager.Instance.GetMyCoopDivision()) : Part.icon);
        go_lock.Active = !IsEarned;
    }
}
