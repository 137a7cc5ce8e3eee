namespace QuayMeadow.Game;

/// <summary>The set of an event. A tap shows all of it.</summary>
public sealed class AchievementActivityItem : Component
{
    public const float TEXT_DESC_MAX_HEIGHT = 142;
    public const int TEXT_DESC_MAX_SIZE = 32;
    private const int SmallestText = 18;

    public RawImage icon;
    public Label txtName, txtDesc;
    public Slider progress;
    public Label txtProgress;
    /// <summary>Says that its reward can be taken.</summary>
    public Node obj_redNode;

    /// <param name="id">the map or the contest</param>
    /// <param name="id_type">see <see cref="ActivitySet"/></param>
    public void SetData(int id, string id_type)
    {
        if (ActivitySet.Find(id, id_type) is not { } set) return;
        obj_redNode.Active = set.IsClaimable;
        icon.SetTexture(set.Icon);
        txtName.Text = UtilsFunc.I18n(set.Name);
        txtDesc.Node.Active = set.Desc != "";
        txtDesc.Text = UtilsFunc.I18n(set.Desc);
        FitDesc();
        progress.Value = set.Progress;
        txtProgress.Text = $"{set.Found}/{set.Targets.Length}";
        EventListener.Get(Node).onClick = _ => AchievementActivityView.Show(id, id_type);
    }

    /// <summary>Long texts are written smaller.</summary>
    private void FitDesc()
    {
        txtDesc.Font = TEXT_DESC_MAX_SIZE;
        while (txtDesc.PreferredHeight > TEXT_DESC_MAX_HEIGHT && txtDesc.Font > SmallestText) txtDesc.Font--;
    }
}
