namespace QuayMeadow.Game;

/// <summary>A statue that wears what the player has chosen. A mark over it tells of pieces that were never tried on.</summary>
[Building(BuildType.Trimming)]
public sealed class BuildTrimmingGameObject : BuildGameObject
{
    private readonly Listening listening = new();
    private HudTrimming? hud_obj;
    private bool is_show_hud = true;

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        listening.Stop();
        listening.To(EventConfig.EVENT_MAIN_MENU_HIDE, EventHideHUD);
        listening.To(EventConfig.SIMPLE_SHOW_MODEL_HIDE, EventHideHUD);
        listening.To(EventConfig.EVENT_MAIN_MENU_SHOW, EventShowHUD);
        listening.To(EventConfig.SIMPLE_SHOW_MODEL_SHOW, EventShowHUD);
        listening.To(EventConfig.BAG_INFO_UPDATE, EventCheckHUD);
        listening.To(EventConfig.TRIMMING_INFO_REDER, EventCheckHUD);
        listening.To(EventConfig.TRIMMING_INFO_REDER, EventChangeSkin);
    }

    public override void OnPlaced() => EventCheckHUD([]);
    public override void OnRecordChanged() => EventCheckHUD([]);

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        EventChangeSkin([]);
    }

    public override void Clear()
    {
        listening.Stop();
        base.Clear();
        HideHUD();
    }

    public override void OnClick()
    {
        if (!MapManager.Instance.is_current_visit) TrimmingView.Show(GetConfigID(), GetID());
    }

    public override void ShowHUD()
    {
        if (!MapManager.Instance.is_current_visit) hud_obj ??= HudTrimming.Show(this);
    }

    public override void HideHUD()
    {
        hud_obj?.Hide();
        hud_obj = null;
    }

    private void EventHideHUD(object[] _)
    {
        is_show_hud = false;
        HideHUD();
    }

    private void EventShowHUD(object[] _)
    {
        is_show_hud = true;
        EventCheckHUD([]);
    }

    private void EventCheckHUD(object[] _)
    {
        if (!is_show_hud) return;
        if (m_data.status == 0 && TrimmingManager.Instance.GetHaveNewItem(GetConfigID())) ShowHUD();
        else HideHUD();
    }

    private void EventChangeSkin(object[] _)
    {
        if (TrimmingConfig.GetRow(GetConfigID()) is not { } row) return;
        SetSkin("pedestal", TrimmingManager.Instance.GetPedestalIndex(row.id) is var stand and not 0 ? stand : row.default_foundation);
        var worn = TrimmingManager.Instance.GetPlayerTrimming(GetID())?.ItemIds ?? new int[row.default_ids.Length];
        if (worn.Length != row.default_ids.Length) return;
        int PieceOf(int slot) => worn[slot] == 0 ? row.default_ids[slot] : worn[slot];

        SetCloakAndWing(PieceOf(0));
        SetSkin("face", PieceOf(1));
        SetSkin("cap", PieceOf(2));
    }

    /// <summary>There is room for one thing on its back.</summary>
    private void SetCloakAndWing(int id)
    {
        bool is_wing = ItemTrimmingConfig.GetRow(id)?.type == (int)TrimmingType.Wing;
        SetSkin("wing", is_wing ? id : 0);
        SetSkin("cloak", is_wing ? 0 : id);
    }

    /// <param name="part">a part of the model; a statue that is being built has none</param>
    /// <param name="piece">0 leaves it bare</param>
    private void SetSkin(string part, int piece)
    {
        if (current_child_obj?.Find(part)?.Get<SpriteRenderer>() is not { } renderer) return;
        var row = ItemTrimmingConfig.GetRow(piece);
        if (piece != 0 && row == null) return;
        if ((GetRotate() == OBJ_ROTATE.LEFT ? row?.build_icon : row?.mirror_build_icon) is [var bundle, var asset]) renderer.SetSprite(bundle, asset);
        else renderer.SetSprite();
    }
}
