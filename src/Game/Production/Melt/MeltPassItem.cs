/*
 * Shows one pass as a slider, and picks the full or the filling look by whether the pass's end
 * time is still ahead of the server time. SetData has to come first, as it stores the pass that
 * Refresh reads. While time is left OnUpdate repeats Refresh, so the pass goes back to filling by
 * itself when the time runs out.
 */
namespace QuayMeadow.Game;

/// <summary>A pass of a furnace: it is being filled, or full and cooling down.</summary>
public sealed class MeltPassItem : Component
{
    private const float FillSeconds = 0.1f;

    private static readonly SkipItem ice = SkipItem.Ice("melt_cool_speed_id");

    public Slider slider;
    public Node obj_not_full, obj_full;
    /// <summary>What it is going to give.</summary>
    public RawImage tex_thumb;
    public Label lbl_left_time, lbl_speedUp_item_count;
    public Node obj_speedUp_btn, obj_source_info_btn;
    public RawImage tex_speedUp;

    private int _index, _max_point, shown_time;
    private MeltDataManager.MeltPassInfo _pass_info;
    // full or cooling down: looks anew in every frame
    private bool need_update;
    private bool first_show = true;
    private ItemMeltView? _item_melt_view;

    private ItemMeltView View => _item_melt_view ??= Node.InParents<ItemMeltView>()!;

    /// <summary>
    /// The total of 0 is caught because a float division by it gives no usable number; 30 points of
    /// 120 give 0.25.
    /// </summary>
    private float value_ => _max_point == 0 ? 0 : (float)_pass_info.cur_point / _max_point;

    /// <summary>
    /// Makes the next Refresh count as the first again, so it sets the slider without sliding and
    /// without the effect.
    /// </summary>
    public void ResetSliderValue()
    {
        Tween.Kill(slider);
        slider.Value = 0;
        first_show = true;
    }

    public void SetData(int index, MeltDataManager.MeltPassInfo pass, int total)
    {
        (_index, _pass_info, _max_point) = (index, pass, total);
        // No time left is ever -1 in ShowFull, so the label is written even if the new pass has as
        // many seconds left as the last.
        shown_time = -1;
        Refresh();
        RefreshSpeedUpBtn();
    }

    public void Refresh()
    {
        int left = _pass_info.end_time - TimeManager.Instance.GetServerTime();
        need_update = left > 0;
        obj_full.Active = need_update;
        obj_not_full.Active = !need_update;
        if (need_update) ShowFull(left);
        else ShowFilling();
        first_show = false;
    }

    public void RefreshSpeedUpBtn() => ice.Show(tex_speedUp, lbl_speedUp_item_count);

    protected override void OnCreate()
    {
        EventListener.Get(obj_speedUp_btn).onClick = _ => SpeedUp();
        EventListener.Get(obj_source_info_btn).onClick = _ => View.tips_obj.ShowOver(obj_source_info_btn, ice.Item, () =>
        {
            View.Hide();
            PaymentView.ShowMore(PaymentView.GemPage, ice.Skip_item_id);
        });
    }

    protected override void OnUpdate()
    {
        if (need_update) Refresh();
    }

    private void ShowFull(int left)
    {
        if (left != shown_time)
        {
            shown_time = left;
            lbl_left_time.Text = UtilsFunc.formatH2M2S2Timer(left);
            obj_speedUp_btn.Active = PlayerDataManager.Instance.Player!.Level >= Melting.IceLevel;
        }
        // A slider at 1 has been shown as full already; without this the effect would play again
        // in each frame.
        if (slider.Value == 1) return;
        Tween.Kill(slider);
        slider.Value = 1;
        if (!first_show) ItemMeltView.s_ShowEffect(_index);
    }

    private void ShowFilling()
    {
        tex_thumb.Node.Active = _pass_info.show_thumb;
        Tween.Kill(slider);
        // After a full pass the slider jumps to the new value instead of sliding back.
        if (first_show || slider.Value == 1) slider.Value = value_;
        else Tween.Slide(slider, value_, FillSeconds);
    }

    private void SpeedUp()
    {
        // The request counts passes from 1, so index 0 is sent as 1.
        if (ice.IsHeld() && View.m_building_data is { } building) MeltDataManager.Instance.RequestMeltSpeedUp(MapManager.Instance.CurMapId, building.id, _index + 1);
    }
}
