/*
 * Fills the cell of one upgrade for the building the window has open, and hands itself to that
 * window on a click, so that the window can move the mark.
 */
namespace QuayMeadow.Game;

/// <summary>One of the upgrades that a building can have.</summary>
public sealed class AcademyUpgradeKindItem : Component
{
    public RawImage icon;
    /// <summary>What it has come to.</summary>
    public Label addition_tx;
    public Node seleted, full_lv;

    /// <summary>An <see cref="AcademyUpgrade"/>.</summary>
    public int upgradeType { get; private set; }

    public void setData(int _kind_id, AcademyUpgradeView _AUV)
    {
        upgradeType = _kind_id;
        seleted.Active = false;
        icon.SetTexture(AcademyTypeConfig.GetRow(_kind_id)!.icon);
        addition_tx.Text = AcademyDataManager.Instance.GetBuildingUpgradeValue(_AUV.buildingID, _kind_id, is_next_level: false, is_sign: true);
        // 0 means that no building level takes it further; an upgrade that only waits for a higher
        // level is not marked.
        full_lv.Active = AcademyDataManager.Instance.getUpgradeTypeNextAddLevel(_AUV.buildingID, _kind_id) == 0;
        EventListener.Get(Node).onClick = _ => _AUV.ShowSeletedUpgrade(this);
    }
}
