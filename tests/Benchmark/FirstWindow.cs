using QuayMeadow.Engine;
using QuayMeadow.Game;

namespace QuayMeadow.Benchmark;

/// <summary>A window that is the first one of the session: what it needs has yet to be read, built and set in type.</summary>
internal sealed class FirstWindow(LayoutType window) : HomeIsland
{
    private const float Rest = 2;

    private double arrived;
    private double longest;
    private int framesOpen;
    private bool isAsked;

    public override string Name => $"{window}, opened first";

    public override string Notes => $"its longest frame took {longest:F1} ms";

    protected override bool IsIntroduced => true;

    public override bool IsReady
    {
        get
        {
            if (!base.IsReady || !MainMenuView.IsOpen) return false;
            if (arrived == 0) arrived = Time.Now;
            if (Time.Now - arrived < Rest) return false;
            if (isAsked) longest = Math.Max(longest, LastFrame);
            else GUIManager.Instance.ShowLayout(window);
            isAsked = true;
            if (GUIManager.IsShow(window)) framesOpen++;
            return framesOpen > 10;
        }
    }
}
