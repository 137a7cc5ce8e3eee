using System.Collections;
using Player;

namespace QuayMeadow.Game;

/// <summary>A lucky shot: a disc turns until the server has told how well it hits, and then the shot goes off.</summary>
public sealed class TargetingVariantView : BuildingWindow
{
    /// <summary>What a turn is paid with: what the building asks for, or a Lucky Cork, which always hits best.</summary>
    public const int ForCost = 1, ForLuckyCork = 2;

    private const float SlotDegrees = 72, CloseSeconds = 0.5f, BarSeconds = 0.25f;
    private const string NotForSale = "luckybullet.pay.tips";

    private static readonly Colour Grey = Colour.TryParse("#9c9488", out var grey) ? grey : Colour.White;

    /// <summary>The slot of the turn that is on its way; -1 until the server has told.</summary>
    public static int curResultIndex = -1;

    public Slider slider_power, left_cost;
    public Label cur_power, text_item_cost_num, tx_max_damage_cost_num, cost_bullet_num, left_cost_value;
    public Node mask, disc, btn_turn_cost, btn_turn_max_damage, btn_add_bullet;
    public RawImage cost_icon, max_damage_item_icon, bullet_icon;
    /// <summary>How much there is of what a turn costs, and the way to more.</summary>
    public Node stock, btn_find;
    public RawImage stock_icon;
    public Label stock_num;
    /// <summary>The slots of the disc, one after the other against the clock.</summary>
    public discCase[] cases;

    private EnergyBar? energy;
    private bool is_turning, anim_playing;

    private static int LuckyCorks => BagDataManager.Instance.GetItemCountById(ItemIds.LuckyCork);
    private MapBuildingConfig Row => MapBuildingConfig.GetRow(m_building_data!.resource_id)!;

    public static void Show(BaseGameObjectData data)
    {
        Approach(data, below: 0);
        GUIManager.Instance.ShowLayout<TargetingVariantView>(view => view.SetData(data));
    }

    [Reply("turn_table", order: 10)]
    public static void RpTurnTable(TurnTable data) => curResultIndex = data.Cost;

    public override void OnShow()
    {
        base.OnShow();
        Listen(EventConfig.BAG_INFO_UPDATE, RefreshItem);
        EventListener.Get(mask).onClick = EventListener.Get(btn_close).onClick = _ => CheckHide();
        EventListener.Get(btn_turn_cost).onClick = _ => RequestTurn(ForCost);
        EventListener.Get(btn_turn_max_damage).onClick = _ => RequestTurn(ForLuckyCork);
        EventListener.Get(btn_add_bullet).onClick = static _ =>
        {
            if (!PaymentDataManager.Instance.GiftsIsHaveItem(ItemIds.LuckyCork)) HUDController.Tell(NotForSale);
        };
        EventListener.Get(btn_find).onClick = _ =>
        {
            if (is_turning) return;
            int item = Row.turntable_cost_item;
            Hide();
            MapManager.Instance.ItemTipsGoto(item);
        };
        is_turning = false;
        Tween.Kill(disc);
        disc.Angle = 0;
        Light(-1);
    }

    public override void OnHide()
    {
        // who cannot wait for the disc has shot all the same
        if (anim_playing) Land();
        StopRoutines();
        base.OnHide();
    }

    public void SetData(BaseGameObjectData data)
    {
        SetBuilding(data);
        // nobody shoots at the owl
        if ((BuildType)Row.type == BuildType.TargetingQuestion) lbl_title.Text = UtilsFunc.I18n("ui.lucky.apple");
        cost_icon.SetTexture(new BagItemData(Row.turntable_cost_item).icon);
        text_item_cost_num.Text = $"{Row.turntable_cost_count}";
        stock_icon.SetTexture(new BagItemData(Row.turntable_cost_item).icon);
        // energy has a bar of its own
        stock.Active = Row.turntable_cost_item != ItemIds.Energy;
        RefreshItem();
        max_damage_item_icon.SetTexture(new BagItemData(ItemIds.LuckyCork).icon);
        bullet_icon.SetTexture(new BagItemData(ItemIds.LuckyCork).icon);
        for (int i = 0; i < cases.Length; i++) cases[i].value.Text = $"{Row.turntable_random_cost.ElementAtOrDefault(i)}";
        ShowLeft(data.LeftCost);
    }

    public void RefreshItem()
    {
        // an event may come before the window knows whose it is
        if (m_building_data == null) return;
        tx_max_damage_cost_num.Text = "1";
        tx_max_damage_cost_num.Colour = ColourOf(LuckyCorks > 0);
        int owned = TurnCost.OwnedFor(Row);
        text_item_cost_num.Colour = ColourOf(owned >= Row.turntable_cost_count);
        stock_num.Text = $"{owned}";
        cost_bullet_num.Text = $"{LuckyCorks}";
    }

    /// <summary>Nobody walks away from a turning disc by accident.</summary>
    public void CheckHide()
    {
        if (!is_turning) Hide();
    }

    public void RequestTurn(int cost_type)
    {
        if (is_turning || m_building_data is not { } target) return;
        if (cost_type == ForLuckyCork && LuckyCorks < 1)
        {
            TurnCost.TellMissing(ItemIds.LuckyCork);
            return;
        }
        if (cost_type == ForCost && !TurnCost.IsThere(Row)) return;
        is_turning = true;
        curResultIndex = -1;
        NetworkManager.Instance.Request("turn_table", new() { { "map_id", MapManager.Instance.CurMapId }, { "building_id", target.id }, { "cost_type", cost_type } },
            () =>
            {
                if (curResultIndex < 0 || curResultIndex >= cases.Length) GiveUp();
            }, () =>
            {
                // nothing was shot
                anim_playing = false;
                GiveUp();
            });
        StartRoutine(Biu());
    }

    protected override void OnUpdate() => (energy ??= new(slider_power, cur_power)).Refresh();

    private static Colour ColourOf(bool is_there) => is_there ? Colour.White : SettingConfig.Instance.PowerLackColor;

    private void GiveUp()
    {
        is_turning = false;
        Hide();
    }

    private IEnumerator Biu()
    {
        anim_playing = true;
        Light(-1);
        yield return Spin.Until(disc, static () => curResultIndex, static slot => SlotDegrees * slot);
        Land();
        Light(curResultIndex);
        var left = MapManager.Instance.GetGameObjectData(m_building_data!.id);
        ShowLeft(left?.LeftCost ?? 0);
        if (left == null)
        {
            yield return Wait.Seconds(CloseSeconds);
            Hide();
        }
        is_turning = false;
    }

    private void Land()
    {
        anim_playing = false;
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.gun_shoot);
        if (m_building_data?.mBaseGameObject is TargetGameObject target && target.Alive()) target.TakeHit();
        MapManager.Instance.LateRefreshServerDatas();
    }

    private void ShowLeft(int points)
    {
        Tween.Slide(left_cost, (float)points / Math.Max(1, Row.total_cost), BarSeconds);
        left_cost_value.Text = $"{points}";
    }

    private void Light(int slot)
    {
        for (int i = 0; i < cases.Length; i++)
        {
            cases[i].image.Active = i == slot;
            cases[i].value.Colour = i == slot || slot < 0 ? Colour.White : Grey;
        }
    }

    /// <summary>A slot of the disc.</summary>
    [Record]
    public sealed class discCase
    {
        /// <summary>Shines when it is drawn.</summary>
        public Node image;
        /// <summary>The points of the shot.</summary>
        public Label value;
    }
}
