/*
 * Draws the egg list of the yard's record, m_data.out_put, into the slots of its model and lets a
 * tap claim it. Placing, a changed record and a new model all lead to UpdateEggsInfo, which
 * compares the list with shown_eggs to notice new eggs. A tap on an empty yard opens the waiting
 * view instead.
 */
namespace QuayMeadow.Game;

/// <summary>Where hens and ducks lay: six eggs lie in it, each on its place.</summary>
[Building(BuildType.PoultryYard)]
public sealed class PoultryYardBuildGameObject : BuildGameObject
{
    /// <summary>
    /// Shared by all yards and refilled by FindSlots, so the result is good only until the next
    /// call and must not be kept.
    /// </summary>
    private static readonly List<PoultryyardSlot> slots = [];

    private int shown_eggs;

    public PoultryYardBuildGameObject() =>
        AddSign(HudPoultryyardEggs.Show, when: () => m_data.out_put.Count > 0, says: bubble => bubble.SetFull(m_data.out_put.Count == Producer.YardRoom));

    public override bool CanStore => m_data.out_put.Count == 0 && base.CanStore;

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        // Eggs that already lie there count as shown, so that they make no sound on the first
        // update.
        shown_eggs = data.out_put.Count;
    }

    public override void OnPlaced() => UpdateEggsInfo();
    public override void OnRecordChanged() => UpdateEggsInfo();

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        UpdateEggsInfo();
    }

    public override void Clear()
    {
        foreach (var slot in FindSlots()) slot.SetEgg(PoultryyardSlot.NoEgg, this);
        base.Clear();
    }

    public override void OnClick()
    {
        if (m_data.out_put.Count == 0)
        {
            GUIManager.Instance.ShowLayout<PoultryyardInfoView>(view => view.SetYard(this));
            return;
        }
        UIItemAnimationManager.Instance.cache_world_position = GetBaseWorldPos();
        NetworkManager.Instance.Request("get_eggs", new() { { "map_id", MapManager.Instance.GetSceneID() }, { "item_id", GetID() } },
            static () => SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.poultry_yard_claim));
    }

    /// <summary>Shows the eggs of its record.</summary>
    public void UpdateEggsInfo()
    {
        var eggs = m_data.out_put;
        CheckSigns();
        // With two eggs, slots 0 and 1 get their ids and the higher ones NoEgg, which empties
        // them.
        foreach (var slot in FindSlots()) slot.SetEgg(slot.slot_index < eggs.Count ? eggs[slot.slot_index] : PoultryyardSlot.NoEgg, this);
        if (eggs.Count > shown_eggs) SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.item_finish);
        shown_eggs = eggs.Count;
    }

    private List<PoultryyardSlot> FindSlots()
    {
        slots.Clear();
        Node.InChildren(slots, inactive: true);
        return slots;
    }
}
