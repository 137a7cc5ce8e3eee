namespace QuayMeadow.Game;

/// <summary>Tells how to mix colours, or shows it.</summary>
public sealed class PaintingHelpView : LayoutBase
{
    /// <summary>The story that shows how to paint, and its first step about mixing.</summary>
    public const int Lesson = 70909;
    private const int Mixing = 6;

    public Node btnTutorial;

    public override void OnShow() => EventListener.Get(btnTutorial).onClick = _ =>
    {
        Hide();
        StoryDataManager.Instance.TriggerStoryByID(Lesson, one_time_only: false, Mixing);
    };
}
