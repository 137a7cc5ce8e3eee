namespace QuayMeadow.Game;

/// <summary>Steps through some values with two arrows. An arrow that is held goes on.</summary>
public sealed class StepChoice : Component
{
    private const float Pace = 0.1f;

    public Label value;
    public PressFeel btn_left, btn_right;

    private DelayedCall? going_on;

    /// <param name="step">gets -1 or 1</param>
    public void SetData(Action<int> step)
    {
        Bind(btn_left.Node, () => step(-1));
        Bind(btn_right.Node, () => step(1));
    }

    /// <param name="text">the value</param>
    /// <param name="is_first">there is none before it</param>
    /// <param name="is_last">there is none after it</param>
    public void Show(string text, bool is_first = false, bool is_last = false) => (value.Text, btn_left.Usable, btn_right.Usable) = (text, !is_first, !is_last);

    protected override void OnDisable() => going_on?.Cancel();

    private void Bind(Node arrow, Action step)
    {
        EventListener.Get(arrow).onClick = _ => step();
        EventListener.Get(arrow).onLongPress = (_, held) =>
        {
            going_on?.Cancel();
            if (held) going_on = Every(Pace, step);
        };
    }
}
