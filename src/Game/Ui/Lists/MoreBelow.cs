namespace QuayMeadow.Game;

/// <summary>
/// Stands beside a text that scrolls, at its lower edge, for as long as it goes on there: where a line ends right at the edge, the text
/// seems to be over.
/// </summary>
public sealed class MoreBelow : Component
{
    // less than half a line
    private const float Least = 20;

    public Image arrow;

    private ScrollView text = null!;

    protected override void OnCreate() => text = Node.Parent!.InChildren<ScrollView>()!;

    protected override void OnLateUpdate() => arrow.Enabled = text.Below > Least;
}
