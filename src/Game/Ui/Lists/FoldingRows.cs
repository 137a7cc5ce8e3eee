namespace QuayMeadow.Game;

/// <summary>The rows of a list that unfold at a tap, one after the other.</summary>
/// <param name="list">asks for <see cref="SizeOf"/></param>
/// <param name="folded">height of a row</param>
/// <param name="unfolded">its height with all that is in it</param>
internal sealed class FoldingRows(ListView list, int folded, int unfolded)
{
    private const int None = -1;
    private const float ScrollSeconds = 0.5f, FoldSeconds = 0.25f;

    private readonly HashSet<int> open = [];
    private Tween? moving;
    private int row = None;
    private float height;

    public int SizeOf(int index) => index == row ? (int)height : open.Contains(index) ? unfolded : folded;

    /// <summary>Also while it moves.</summary>
    public bool IsOpen(int index) => index == row || open.Contains(index);

    public void Toggle(int index)
    {
        if (row != None || Input.IsSecondClick) return;
        bool opens = !open.Remove(index);
        (row, height) = (index, opens ? folded : unfolded);
        moving = Tween.To(() => height, value =>
        {
            height = value;
            list.ReloadData();
        }, opens ? unfolded : folded, FoldSeconds).OnDone(() =>
        {
            row = None;
            if (opens) open.Add(index);
            list.ReloadData();
            if (opens) list.MoveToItemPos(index, true, ScrollSeconds, true);
        });
    }

    public void FoldAll()
    {
        moving?.Kill();
        row = None;
        open.Clear();
    }
}
