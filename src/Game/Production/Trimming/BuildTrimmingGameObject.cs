namespace QuayMeadow.Game;

/// <summary>A statue that wears what the player has chosen. A mark over it tells of pieces that were never tried on.</summary>
[Building(BuildType.Trimming)]
public sealed class BuildTrimmingGameObject : BuildGameObject
{
    private readonly Listening listening = new();

    public BuildTrimmingGameObject() => AddSign(HudTrimming.Show, () => !MapManager.Instance.IsSimpleShowModel && TrimmingManager.Instance.GetHaveNewItem(GetConfigID()));

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        listening.To(EventConfig.TRIMMING_INFO_REDER, EventChangeSkin);
    }

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        EventChangeSkin([]);
    }

    public override void Clear()
    {
        listening.Stop();
        base.Clear();
    }

    public override void OnClick() => TrimmingView.Show(GetConfigID(), GetID());

    private void EventChangeSkin(object[] _)
    {
        if (TrimmingConfig.GetRow(GetConfigID()) is not { } row) return;
        SetSkin("pedestal", TrimmingManager.Instance.GetPedestalIndex(row.id) is var stand and not 0 ? stand : row.default_foundation);
        var worn = TrimmingManager.Instance.PiecesOn(GetID(), row);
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
