using System.Collections;

namespace QuayMeadow.Game;

/// <summary>A ring of turning columns. When each shows the right sign they sink, and the way is free.</summary>
[Building(BuildType.SpinningColumnGroup)]
public sealed class SpinnigColumnGroupGameObject : BuildGameObject
{
    private const float PauseSeconds = 0.5f, OneByOne = 0.15f;

    private readonly List<SpinningColumnGameObject> columns = [];
    private bool is_sinking;

    public bool AnyChildBusy => is_sinking || columns.Exists(static it => it.IsBusy);

    public override void OnModelChanged()
    {
        RemoveColumns();
        base.OnModelChanged();
        List<SpinningColumnNode> nodes = [];
        Node.InChildren(nodes);
        foreach (var node in nodes.Where(it => it.index < m_data.spinning_column_ids?.Length))
        {
            var row = SpinningColumnDataManager.GetSpinningColumnConfigByItemIdAndIndex(m_data, node.index);
            var column = (SpinningColumnGameObject)AddPart(row.config_id, node.Node);
            columns.Add(column);
            column.Join(this, node.index);
        }
        MapManager.Instance.sorting_order_dirty = true;
    }

    public override void Clear()
    {
        RemoveColumns();
        base.Clear();
    }

    public void Turn(int index, int sign, Action answered) =>
        SpinningColumnDataManager.Instance.RequestChangeState(m_data, index, sign, answered, move => StartRoutine(SinkAll(move)));

    private IEnumerator SinkAll(WinningMove move)
    {
        is_sinking = true;
        yield return Wait.Until(() => !columns.Exists(static it => it.IsBusy));
        yield return Wait.Seconds(PauseSeconds);
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.stone_sink);
        IWaitable? last = null;
        foreach (var column in columns)
        {
            last = column.Sink();
            yield return Wait.Seconds(OneByOne);
        }
        yield return last;
        move.ShowSpoils();
    }

    private void RemoveColumns()
    {
        columns.ForEach(RemovePart);
        columns.Clear();
    }
}
