namespace QuayMeadow.Game;

/// <summary>What a turn of a stone column costs. A tap on it turns the column.</summary>
public sealed class hud_spinning_column_info : hud_object_info
{
    public Label lbl_cost;
    public RawImage raw_icon;

    public static hud_spinning_column_info? Show(BuildGameObject column, Action turn)
    {
        var bubble = HangOver<hud_spinning_column_info>(nameof(hud_spinning_column_info), column, turn);
        bubble?.SetData(column.build_config);
        return bubble;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // a tap on its own column comes next, and turns it
        Listen(EventConfig.EVENT_ON_CLICK_SCENE, tapped =>
        {
            if (tapped is not [BaseGameObject column] || column.Data != targetObj) Hide();
        });
    }

    private void SetData(MapBuildingConfig column)
    {
        lbl_cost.Text = $"{column.turntable_cost_count}";
        raw_icon.SetTexture(new BagItemData(column.turntable_cost_item).icon);
    }
}
