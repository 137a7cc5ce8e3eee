namespace QuayMeadow.Game;

/// <summary>What a crop is called, costs and takes, over the seeds that a finger rests on.</summary>
public sealed class CropsTipsInfoView : LayoutBase
{
    // of the bubble, from the seeds on
    private const float Height = 240;

    public Node Image_bg, clock;
    public Label lbl_name, lbl_cost, lbl_total_time;

    private Node? root_obj;

    public override bool IsStaticDepth => true;

    public void OnShow(int crop_id, string name, int unlock_level, int price, Node root)
    {
        root_obj = root;
        lbl_name.Text = UtilsFunc.I18n(name);
        bool unlocked = PlayerDataManager.Instance.Player!.Level >= unlock_level;
        lbl_cost.Node.Active = clock.Active = unlocked;
        lbl_cost.Text = price.ToString();
        lbl_total_time.Text = unlocked ? TimeOf(crop_id) : UtilsFunc.I18n("ui.crops.level", unlock_level);
        StandOver(root);
    }

    public override void OnHide() => root_obj = null;

    protected override void OnLateUpdate()
    {
        if (root_obj.Alive()) StandOver(root_obj);
    }

    /// <summary>Over seeds at the upper edge it comes down as far as it has to.</summary>
    private void StandOver(Node seeds)
    {
        Image_bg.Position = seeds.Position;
        float top = GUIManager.Instance.canvasScaler.height / 2 - Height;
        if (Image_bg.LocalPosition.Y > top) Image_bg.LocalPosition = Image_bg.LocalPosition with { Y = top };
    }

    /// <summary>Green when a buff makes it shorter.</summary>
    private static string TimeOf(int crop_id)
    {
        int usual = ItemComposeConfig.GetRow(crop_id)?.cost_time ?? 0;
        int seconds = Growth.SecondsOf(usual, LaboratoryDataManager.Instance.GetCostTimeReduction(BuildingIds.Field));
        string text = UtilsFunc.FormatH2M2S2Trim(seconds, -1);
        return seconds == usual ? text : $"<color=#8AFF2B>{text}</color>";
    }
}
