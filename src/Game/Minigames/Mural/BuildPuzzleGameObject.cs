/*
 * Keeps the number of loose pieces for the wall's bubble. Init counts them, then listens for
 * PUZZLE_INFO_UPDATE, which PuzzleDataManager posts on server data, moves and answers, and
 * recounts each time until Clear. A tap opens the mural unless it is finished.
 */
namespace QuayMeadow.Game;

/// <summary>A wall with a mural in pieces.</summary>
[Building(BuildType.Puzzle)]
public sealed class BuildPuzzleGameObject : BuildGameObject
{
    private const float FindSeconds = 1;

    private readonly Listening news = new();

    /// <summary>Pieces that have no place yet. PERF: its bubble asks each second.</summary>
    private int waiting;

    public BuildPuzzleGameObject() => AddSign(PuzzleBubbleItem.Show, () => waiting > 0, bubble => bubble.tx_picture_num.Text = $"{waiting}");

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        CountPieces();
        news.To(EventConfig.PUZZLE_INFO_UPDATE, _ =>
        {
            // Tells a find from a laid piece: EndSearch is asked only when the count rises, say
            // from 2 to 3, so other updates leave a search open.
            int before = waiting;
            CountPieces();
            CheckSigns();
            // first the player sees the piece
            if (waiting > before && PuzzleDataManager.Instance.EndSearch()) After(FindSeconds, () => GuideArrow.Show(this, move_camera: true, default));
        });
    }

    public override void Clear()
    {
        news.Stop();
        base.Clear();
    }

    public override void OnClick()
    {
        // A piece that comes later then no longer points back here.
        PuzzleDataManager.Instance.EndSearch();
        if (PuzzleDataManager.Instance.IsCanClickView(m_data.puzzle_id)) PuzzleView.Show(m_data.puzzle_id, GetID());
    }

    private void CountPieces() => waiting = PuzzleDataManager.Instance.GetUnusedList(m_data.puzzle_id).Length;
}
