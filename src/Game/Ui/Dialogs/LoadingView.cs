using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Asks for a moment's patience. Nobody has to hide it.</summary>
public sealed class LoadingView : LayoutBase
{
    private const float LongestSeconds = 5;

    public override bool IsStaticDepth => true;

    public override void OnShow() => StartRoutine(DelayHide());
    public override void OnHide() => StopRoutines();

    public IEnumerator DelayHide()
    {
        yield return Wait.Seconds(LongestSeconds);
        Hide();
    }
}
