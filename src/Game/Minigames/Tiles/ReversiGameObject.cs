namespace QuayMeadow.Game;

/// <summary>What a building is for a game of tiles.</summary>
public enum ReversiObjType { None = 0, Entrance = 1, Resetter = 2, Restarter = 3, Chess = 4 }

/// <summary>A tile with two sides, or what stands around the board: the gate at which the game begins, and the stones that deal.</summary>
[Building(BuildType.ReversiGameObject)]
public sealed class ReversiGameObject : BuildGameObject
{
    private const int DialogOrder = 9990;

    /// <summary>How often the stones ask before they deal.</summary>
    private const int RETTER_CONFIRM_VIEW_SHOW_MAX_TIME = 3;

    public ReversiObjType type { get; private set; }

    /// <summary>Null for what is no tile.</summary>
    internal ReversiTile? Chess { get; private set; }

    public override bool TakesEveryTap => Chess != null;

    private static ReversiDataManager Game => ReversiDataManager.Instance;

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        type = ReversiDataManager.GetReversiObjType(data.resource_id);
        if (type == ReversiObjType.Chess) Chess = new(this);
    }

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        Chess?.Show(animator);
    }

    public override void OnClick()
    {
        switch (type)
        {
            case ReversiObjType.Chess when Game.IsGaming():
                if (!Game.IsBusy && FlipBoards.HasSides(Game.ChessStatInfo(this))) Game.RequestReverse(this);
                break;
            case ReversiObjType.Entrance when !Game.IsGaming():
                if (!Game.IsBusy) Ask("game.start", () => Game.RequestInit(ReversiTriggerType.Build, GetConfigID()));
                break;
            case ReversiObjType.Resetter when Game.IsGaming():
                DealAfterQuestion("REVERSI_RESETTER_CONFIRM_VIEW_SHOWED_TIME", "reversi.desc.3", Game.RequestReset);
                break;
            case ReversiObjType.Restarter when Game.IsGaming():
                DealAfterQuestion("REVERSI_RESTARTER_CONFIRM_VIEW_SHOWED_TIME", "reversi.desc.4", Game.RequestRestart);
                break;
            case ReversiObjType.Entrance or ReversiObjType.Resetter or ReversiObjType.Restarter:
                PointAtGate();
                Tell(build_config.click_tips);
                break;
            default:
                PointAtGate();
                base.OnClick();
                break;
        }
    }

    /// <summary>Whoever touches sleeping tiles is shown where the game begins, as long as there is one to win.</summary>
    private static void PointAtGate()
    {
        if (!Game.IsGaming() && !Game.IsBusy) GamePieces.PointAt(static it => it.mBaseGameObject is ReversiGameObject { type: ReversiObjType.Entrance });
    }

    private void DealAfterQuestion(string asked, string text, Action deal)
    {
        int times = UtilsFunc.GetInt(asked);
        if (times >= RETTER_CONFIRM_VIEW_SHOW_MAX_TIME)
        {
            Deal();
            return;
        }
        UtilsFunc.SetInt(asked, times + 1);
        Ask(text, Deal);

        void Deal()
        {
            if (Game.IsBusy) return;
            deal();
            SetIsWorking(true, force: false);
        }
    }

    private void Ask(string text, Action ok) =>
        ConfirmView.Show(UtilsFunc.I18n("reversi.desc.1"), UtilsFunc.I18n(text), false, ok, false, null, null, null, [.. build_config.icon], false, false, DialogOrder);
}
