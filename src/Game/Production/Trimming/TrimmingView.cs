/*
 * Lets the player try pieces on a statue, save the outfit and take gifts for pieces collected.
 * SetData makes TrimmingManager load the statue, copies what it wears into cur_trimming, then
 * draws the gifts and fills the wheels. A wheel that comes to rest calls OnSelectItem, which
 * changes only that copy and the preview; Save sends it. Stand gifts call back into
 * ShowFoundation, which claims them after their flight. News from the server runs Refresh, which
 * redraws gifts, stand and slider but leaves an unsaved choice alone.
 */
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The player dresses a statue: a wheel of pieces for each place, and gifts for those who have found many.</summary>
public sealed class TrimmingView : LayoutBase
{
    /// <summary>
    /// Slot numbers shared by the wheels, config.trimming_ids, default_ids and cur_trimming; the
    /// remaining slot is treated as the cap.
    /// </summary>
    private const int Back = 0, Face = 1;
    private const float FlightSeconds = 1;

    public StuffTipsItem gift_tipsl;
    public GiftTipItemsViewItem gift_tips;
    public Node help_btn;
    /// <summary>One for each place.</summary>
    public GridLoopView[] gird_loop_views;
    public PressFeel save_btn;
    public Slider slider;
    /// <summary>Lies behind a stand that flies to the statue.</summary>
    public Node foundation_tip_bg;
    public Image foundation_tip_icon;
    /// <summary>The way along which the gifts lie.</summary>
    public Node schedule_obj;
    public Image pedestal_imag, wing_imag, cloak_imag, face_imag, cap_imag;
    public TrimmingGiftBagItem[] trimming_gift_bag_item;
    public TrimmingOrdinaryGiftBagItem[] trimming_ordinary_gift_bag_item;

    private int resource_id;
    private TrimmingConfig config = null!;
    // what is tried on
    private int[] cur_trimming = [];

    private static TrimmingManager Data => TrimmingManager.Instance;

    /// <param name="resource_id">the kind of statue</param>
    /// <param name="id">the statue</param>
    public static void Show(int resource_id, int id) => GUIManager.Instance.ShowLayout<TrimmingView>(view => view.SetData(resource_id, id));

    public override void OnShow()
    {
        Listen(EventConfig.TRIMMING_INFO_REDER, Refresh);
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        EventListener.Get(save_btn.Node).onClick = _ => Save();
        EventListener.Get(help_btn).onClick = static _ => GUIManager.Instance.ShowLayout(LayoutType.TrimmingHelpView);
    }

    public override void OnHide() => MainMenuView.Show(false);

    public void SetData(int resource_id, int id)
    {
        // The manager must load the statue first, since Config and TrimmingSelIds below, and later
        // claims and saves, refer to the statue it opened last.
        Data.SetData(resource_id, id);
        if (Data.Config is not { } row) return;
        (config, this.resource_id, cur_trimming) = (row, resource_id, Data.TrimmingSelIds);
        gift_tips.Node.Active = gift_tipsl.Node.Active = foundation_tip_bg.Active = false;
        slider.Node.Active = MapManager.Instance.CurMapId != MapIds.Home;
        Refresh([]);
        for (int i = 0; i < config.trimming_ids.Count; i++) InitLoop(i);
    }

    public void Refresh(object[] arguments)
    {
        for (int i = 0; i < trimming_gift_bag_item.Length; i++)
            if (Place(trimming_gift_bag_item[i], config.pedestal_foundation, i)) trimming_gift_bag_item[i].SetData(gift_tips, this);
        // Place comes first because it turns the gift on; SetData may then hide it again where a
        // stand is given at the same threshold.
        for (int i = 0; i < trimming_ordinary_gift_bag_item.Length; i++)
            if (Place(trimming_ordinary_gift_bag_item[i], config.foundation, i)) trimming_ordinary_gift_bag_item[i].SetData(gift_tips);
        Dress(pedestal_imag, Data.GetPedestalIndex(resource_id) is var stand and not 0 ? stand : config.default_foundation);
        slider.Value = Data.GetSchedule();
    }

    /// <summary>Lets a stand fly from its gift to the statue, and takes the gift.</summary>
    public void ShowFoundation(Vector3 world_position, int position)
    {
        int stand = Data.GetPedestalOfGift(position);
        // A stand without a picture has nothing to fly, so its gift is claimed at once.
        if (!Dress(foundation_tip_icon, stand))
        {
            Data.GetClainTrimming(position);
            return;
        }
        var icon = foundation_tip_icon.Node;
        Tween.Kill(icon);
        foundation_tip_bg.Active = true;
        (icon.Scale, icon.Position) = (new(0), world_position);
        Tween.Scale(icon, 1, FlightSeconds).Ease(Ease.OutQuad);
        // The icon flies to the world origin and then to the pedestal, one second each, so the
        // claim goes out after about two seconds. The pedestal is dressed without waiting for the
        // reply; if the claim fails, the manager posts the event that runs Refresh, which shows
        // the stand really owned and unlocks the gift.
        Tween.Move(icon, Vector3.Zero, FlightSeconds).Ease(Ease.OutQuad).OnDone(() =>
            Tween.Move(icon, pedestal_imag.Node.Position, FlightSeconds).Ease(Ease.OutQuad).OnDone(() =>
            {
                Data.GetClainTrimming(position);
                Dress(pedestal_imag, stand);
                foundation_tip_bg.Active = false;
            }));
    }

    /// <summary>Only what the player has can be kept on.</summary>
    public bool IsCanSave() => config.CanWear(cur_trimming, BagDataManager.Instance.GetItemCountById);

    /// <returns>whether there is such a piece</returns>
    private static bool Dress(Image part, int piece)
    {
        var picture = ItemTrimmingConfig.GetRow(piece)?.build_icon;
        // Only a picture of exactly two entries, bundle and asset, is shown; an unknown piece
        // hides the part.
        part.Node.Active = picture is [_, _];
        if (picture is [var bundle, var asset]) part.SetSprite(bundle, asset);
        return part.Node.Active;
    }

    /// <summary>A gift lies as far along the way as the pieces that it takes.</summary>
    private bool Place(TrimmingBag bag, int[] thresholds, int index)
    {
        bag.Node.Active = index < thresholds.Length;
        if (!bag.Node.Active) return false;
        float width = schedule_obj.Rect!.Width;
        // The way is centred on 0. With a last threshold of 40 and a width of 400, a gift at 10
        // lies at 0.25 * 400 - 200 = -100, and the last one at 200. The cast keeps the division
        // from being cut to a whole number.
        bag.Node.LocalPosition = new(thresholds[index] / (float)config.foundation[^1] * width - width / 2, 0, 0);
        return true;
    }

    private void InitLoop(int list)
    {
        var loop = gird_loop_views[list];
        // The leading 0 is the place for none and shifts each piece by one, which matches
        // GetIndexByTrimmingIds: the second piece stands at 2, and a piece not found gives 0.
        int[] ids = [0, .. config.trimming_ids[list].Items];
        loop.item_temp.Active = false;
        loop.getItemCountHandler = () => ids.Length;
        loop.updateItemHandler = (cell, row, col) => cell.Get<TrimmingItem>()!.SetData(
            ids[loop.RowColToIndexRelative(row, col)], resource_id, gift_tipsl, () => loop.MoveToItemPos(loop.RowColToIndexAbsolute(row, col), true));
        loop.onEndDragCenter = cell => { if (cell?.Get<TrimmingItem>() is { } piece) OnSelectItem(list, piece); };
        loop.ReloadData();
        loop.MoveToItemPos(Data.GetIndexByTrimmingIds(list), false);
    }

    private void OnSelectItem(int list, TrimmingItem piece)
    {
        piece.SetMash();
        cur_trimming[list] = piece.id;
        save_btn.Usable = IsCanSave();
        // A bare face is drawn with the default one, while cur_trimming keeps 0, so the default is
        // never saved as a choice.
        int worn = piece.id == 0 && list == Face ? config.default_ids[Face] : piece.id;
        if (list == Back)
        {
            bool is_wing = ItemTrimmingConfig.GetRow(worn)?.type == (int)TrimmingType.Wing;
            // One of the two calls gets 0, so changing from wings to a cloak clears the wings, and
            // the other way round.
            Dress(wing_imag, is_wing ? worn : 0);
            Dress(cloak_imag, is_wing ? 0 : worn);
        }
        else Dress(list == Face ? face_imag : cap_imag, worn);
        // The mark doubles as the flag for a piece never tried on, so it is recorded as seen once.
        if (!piece.task_tips.Active) return;
        piece.HidTaskTips();
        Data.SetSeen(resource_id, piece.id);
    }

    private void Save()
    {
        if (!IsCanSave() || cur_trimming.SequenceEqual(Data.TrimmingSelIds)) return;
        // The manager keeps the array it is given. Without a copy, later tries would change its
        // record too, and the comparison above would find every outfit already saved.
        Data.GetSaveTrimming([.. cur_trimming], static () =>
        {
            HUDController.Tell("ui.trimming.saved");
            SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.general_confirm);
        });
    }
}
