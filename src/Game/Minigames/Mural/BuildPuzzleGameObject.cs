namespace QuayMeadow.Game;

/// <summary>A wall with a mural in pieces.</summary>
[Building(BuildType.Puzzle)]
public sealed class BuildPuzzleGameObject : BuildGameObject
{
    private readonly Listening news = new();

    public BuildPuzzleGameObject() =>
        AddSign(PuzzleBubbleItem.Show, () => CountPieces() > 0, bubble => bubble.tx_picture_num.Text = $"{CountPieces()}");

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        news.To(EventConfig.PUZZLE_INFO_UPDATE, _ => CheckSigns());
    }

    public override void Clear()
    {
        news.Stop();
        base.Clear();
    }

    public override void OnClick()
    {
        if (PuzzleDataManager.Instance.IsCanClickView(m_data.puzzle_id)) PuzzleView.Show(m_data.puzzle_id, GetID());
    }

    private int CountPieces() => PuzzleDataManager.Instance.GetUnusedList(m_data.puzzle_id).Length;
}
