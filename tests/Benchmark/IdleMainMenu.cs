using System.Diagnostics;
using QuayMeadow.Engine;
using QuayMeadow.Game;

namespace QuayMeadow.Benchmark;

/// <summary>The main menu of a player who has come far. The island under it is taken away, to see what the menu costs.</summary>
internal sealed class IdleMainMenu : HomeIsland
{
    private bool isAlone;
    private long asked, opened;

    public override string Name => "main menu, nothing happens";

    public override string Notes => $"the shop opened in {Stopwatch.GetElapsedTime(asked, opened).TotalMilliseconds:F0} ms";

    public override Node? Subject => GUIManager.Live<MainMenuView>()?.Node;

    protected override bool IsIntroduced => true;

    public override bool IsReady
    {
        get
        {
            if (isAlone || !base.IsReady || !MainMenuView.IsOpen || !HasSeenShop()) return isAlone;
            MapManager.Instance.m_map_root_obj!.Active = Camera.Main!.Node.Active = false;
            return isAlone = true;
        }
    }

    /// <summary>Opens it for the first time, and leaves as soon as it has been drawn.</summary>
    private bool HasSeenShop()
    {
        bool isOpen = GUIManager.IsShow(LayoutType.PaymentView);
        if (asked == 0)
        {
            asked = Stopwatch.GetTimestamp();
            PaymentView.Show(PaymentView.GemPage);
        }
        else if (opened == 0 && isOpen)
        {
            opened = Stopwatch.GetTimestamp();
            GUIManager.Instance.HideLayout(LayoutType.PaymentView);
        }
        return opened != 0 && !isOpen;
    }
}
