/*
 * Builds its columns as parts of the model and sinks them once the server calls the ring right. A
 * tapped column comes through Turn to the data manager; the server's news comes back as
 * STONE_COLUMN_CHANGED, which starts SinkAll. A ring that is right already when the model is built
 * goes down at once in LieDown. Meanwhile is_sinking holds back taps and a second start, and won
 * keeps the spoils until the columns are down.
 */
using System.Collections;

namespace QuayMeadow.Game;

/// <summary>A ring of turning columns. When each shows the right sign they sink, and the way is free.</summary>
[Building(BuildType.SpinningColumnGroup)]
public sealed class SpinnigColumnGroupGameObject : BuildGameObject
{
    private const float PauseSeconds = 0.5f, OneByOne = 0.15f;

    private readonly Listening news = new();
    private readonly List<SpinningColumnGameObject> columns = [];
    private bool is_sinking;
    private WinningMove? won;

    /// <summary>All columns lie in the floor: one can walk over them.</summary>
    public bool IsDown { get; private set; }

    /// <summary>
    /// Columns ask this before a turn, so one busy column holds back the whole ring.
    /// </summary>
    public bool AnyChildBusy => is_sinking || columns.Exists(static it => it.IsBusy);

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        news.To(EventConfig.STONE_COLUMN_CHANGED, _ =>
        {
            // The event names no ring, so news of another one ends here too.
            if (is_sinking || IsDown || !SpinningColumnDataManager.Instance.IsUnlocked(GetID())) return;
            is_sinking = true;
            StartRoutine(SinkAll());
        });
    }

    public override void OnModelChanged()
    {
        RemoveColumns();
        base.OnModelChanged();
        List<SpinningColumnNode> nodes = [];
        Node.InChildren(nodes);
        // With three ids, nodes 0 to 2 get a column; without ids the comparison with null is false
        // and none does.
        foreach (var node in nodes.Where(it => it.index < m_data.spinning_column_ids?.Length))
        {
            var row = SpinningColumnDataManager.GetSpinningColumnConfigByItemIdAndIndex(m_data, node.index);
            var column = (SpinningColumnGameObject)AddPart(row.config_id, node.Node);
            columns.Add(column);
            column.Join(this, node.index);
        }
        if (SpinningColumnDataManager.Instance.IsUnlocked(GetID())) LieDown();
        MapManager.Instance.sorting_order_dirty = true;
    }

    public override void Clear()
    {
        news.Stop();
        RemoveColumns();
        base.Clear();
    }

    public void Turn(int index, int sign, Action answered) =>
        SpinningColumnDataManager.Instance.RequestChangeState(m_data, index, sign, answered, move =>
        {
            // the answer has told already whether the ring sinks
            if (is_sinking) won = move;
            else move.ShowSpoils();
        });

    private IEnumerator SinkAll()
    {
        // The column turned last stays busy until its turn has played, so nothing sinks halfway
        // through it.
        yield return Wait.Until(() => !columns.Exists(static it => it.IsBusy));
        columns.ForEach(static it => it.Shine());
        yield return Wait.Seconds(PauseSeconds);
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.stone_sink);
        IWaitable? last = null;
        foreach (var column in columns)
        {
            last = column.Sink(at_once: false);
            yield return Wait.Seconds(OneByOne);
        }
        yield return last;
        is_sinking = false;
        IsDown = true;
        MapGridDataManager.Instance.Update();
        won?.ShowSpoils();
        won = null;
    }

    /// <summary>It has sunk before the player came.</summary>
    private void LieDown()
    {
        // Also when IsDown is set already: a changed model brings new columns, which have to be
        // put down again.
        foreach (var column in columns) column.Sink(at_once: true);
        if (IsDown) return;
        IsDown = true;
        MapGridDataManager.Instance.Update();
    }

    private void RemoveColumns()
    {
        columns.ForEach(RemovePart);
        columns.Clear();
    }
}
