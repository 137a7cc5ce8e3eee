/*
 * Fills a panel with the name, remaining cost and first yield of the held object, then places it
 * over that object. Show takes the panel and calls SetData once; nothing refreshes it while it is
 * open.
 */
namespace QuayMeadow.Game;

/// <summary>What something is, what it gives and what clearing it takes, for as long as a finger rests on it.</summary>
public sealed class hud_res_hold_info : hud_object_info
{
    private const string _asset_name = "hud_hold_info";

    public Label lbl_name, lbl_cost;
    public RawImage tex_icon;

    protected override bool IsToRead => true;

    public static hud_res_hold_info? Show(BaseGameObject target)
    {
        var panel = Take<hud_res_hold_info>(_asset_name, GUIManager.Instance.HUDController.CostPanel);
        panel?.SetData(target.Data);
        return panel;
    }

    public void SetData(BaseGameObjectData target)
    {
        var row = target.GetMineConfig();
        lbl_cost.Text = target.GetMineLeftCost().ToString();
        lbl_name.Text = UtilsFunc.I18n(row?.name ?? "");
        // Both patterns need enough entries: no output, no item row or fewer than two icon parts
        // clears the picture, so none stays from an earlier target.
        if (row?.output_id is [var first, ..] && ItemConfig.GetRow(first)?.icon is [var bundle, var asset, ..]) tex_icon.SetTexture(bundle, asset, clear: true);
        else tex_icon.SetTexture();
        UpdatePosition(target);
    }

    protected override void Leave(Action gone) => gone();

    protected override void OnEnable()
    {
        base.OnEnable();
        // The finger may lift over the map or over the UI, so either event has to close the panel.
        Listen(EventConfig.EVENT_SCENE_TOUCH_UP, _ => Hide());
        Listen(EventConfig.EVENT_UI_TOUCH_UP, _ => Hide());
    }
}
