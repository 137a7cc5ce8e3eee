/*
 * Remembers the targets last shown, so that Show takes marks only off those the new set lacks, and
 * Clear is a Show of nothing.
 */
namespace QuayMeadow.Game;

/// <summary>Marks on the map what a bomb would hit.</summary>
internal sealed class BombMarks
{
    private OrderedDictionary<int, int> marked = [];

    public bool Any => marked.Count > 0;

    public void Show(OrderedDictionary<int, int> targets)
    {
        foreach (int id in marked.Keys)
            if (!targets.ContainsKey(id)) Find(id)?.HideBombEffect();
        // With a LeftCost of 5 and a hit of 3, the target shows 2.
        foreach (var (id, hit) in targets)
            if (Find(id) is { } target) target.SetBombEffect(rest: Math.Max(0, target.Data.LeftCost - hit));
        marked = targets;
    }

    public void Clear() => Show([]);

    private static BaseGameObject? Find(int id) => MapManager.Instance.GetGameObjectData(id)?.mBaseGameObject;
}
