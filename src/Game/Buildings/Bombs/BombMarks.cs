namespace QuayMeadow.Game;

/// <summary>Marks on the map what a bomb would hit.</summary>
internal sealed class BombMarks
{
    private ICollection<int> marked = [];

    public bool Any => marked.Count > 0;

    public void Show(ICollection<int> targets)
    {
        foreach (int id in marked)
            if (!targets.Contains(id)) Find(id)?.HideBombEffect();
        foreach (int id in targets) Find(id)?.SetBombEffect();
        marked = targets;
    }

    public void Clear() => Show([]);

    private static BaseGameObject? Find(int id) => MapManager.Instance.GetGameObjectData(id)?.mBaseGameObject;
}
