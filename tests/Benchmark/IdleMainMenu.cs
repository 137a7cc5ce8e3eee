using QuayMeadow.Engine;
using QuayMeadow.Game;

namespace QuayMeadow.Benchmark;

/// <summary>The main menu of a player who has come far. The island under it is taken away, to see what the menu costs.</summary>
internal sealed class IdleMainMenu : HomeIsland
{
    private bool isAlone;

    public override string Name => "main menu, nothing happens";

    public override Node? Subject => GUIManager.Instance.GetLayoutData(LayoutType.MainMenuView)?.LayoutIntance()?.Node;

    protected override bool IsIntroduced => true;

    public override bool IsReady
    {
        get
        {
            if (isAlone || !base.IsReady || !MainMenuView.IsOpen) return isAlone;
            MapManager.Instance.m_map_root_obj!.Active = Camera.Main!.Node.Active = false;
            return isAlone = true;
        }
    }
}
