using System.Collections;

namespace QuayMeadow.Game;

/// <summary>
/// Covers the screen while one map goes and another comes. Whoever has shown it hides it again when the new map is ready.
/// </summary>
public sealed class SwitchSceneView : LayoutBase
{
    public const string SWITCH_SCENE_VIEW_UPDATE_DOWNLOAD_TIPS = nameof(SWITCH_SCENE_VIEW_UPDATE_DOWNLOAD_TIPS);

    private const float FadeSeconds = 0.6f, BlackSeconds = 0.1f, ShortestSail = 1.2f, TipSeconds = 3, NextFrame = 0.01f;

    public Label lblTips, lbl_download_tips;
    /// <summary>Stands in the dark.</summary>
    public Label lbl_way;
    public CanvasGroup canvas_group;
    public Image black_img;
    public Node voyage, stairs;

    private readonly string[] tips = new string[8];
    private Sequence? _showSeq;
    private float sails_until;
    private int curIndex;

    public override bool IsStaticDepth => true;

    /// <summary>The player is on their way: a window that opens by itself would not be seen, and lie over whatever greets them there.</summary>
    public static bool IsOpen => GUIManager.IsShow(LayoutType.SwitchSceneView);

    /// <param name="onBlack">the old map cannot be seen any more: take it down</param>
    /// <param name="onBeginShow">the view has begun to open</param>
    /// <param name="onComplete">it is open: bring the new map</param>
    public static void Show(Action? onBlack, Action<SwitchSceneView>? onBeginShow, Action<SwitchSceneView>? onComplete) =>
        GUIManager.Instance.ShowLayout<SwitchSceneView>(view =>
        {
            view.ShowAnim(onBlack, onComplete);
            onBeginShow?.Invoke(view);
        });

    /// <summary>Covers the screen and makes the files of a map ready.</summary>
    /// <param name="map_id">where to</param>
    /// <param name="onBlack">what was there before cannot be seen any more</param>
    /// <param name="onReady">the map can be loaded</param>
    public static void Travel(int map_id, Action? onBlack, Action onReady) =>
        Show(onBlack, view => view.ShowWay(map_id), _ => TimerManager.Instance.DelayCallFunc(_ => MapFileUpdateManager.Instance.LoadMap(map_id, onReady), NextFrame));

    /// <summary>Asked again while it is still opening, it is at once complete.</summary>
    public void ShowAnim(Action? onHidePreLayout, Action<SwitchSceneView>? onComplete)
    {
        if (_showSeq is { Running: true })
        {
            onComplete?.Invoke(this);
            return;
        }
        canvas_group.Alpha = 0;
        _showSeq = ThroughBlack(0, () =>
        {
            canvas_group.Alpha = 1;
            sails_until = TimeManager.time + ShortestSail;
            onHidePreLayout?.Invoke();
        }, () => onComplete?.Invoke(this));
    }

    public void HideAnim(Action onComplete)
    {
        // what waits for its end must not be lost
        _showSeq?.Kill(complete: true);
        Host.FinishPictures();
        // a map that is there at once would leave nothing of the voyage but the dark
        ThroughBlack(Math.Max(0, sails_until - TimeManager.time), () =>
        {
            canvas_group.Alpha = 0;
            Host.CollectGarbage();
        }, onComplete);
    }

    public override void OnShow()
    {
        lbl_download_tips.Text = "";
        Listen(SWITCH_SCENE_VIEW_UPDATE_DOWNLOAD_TIPS, OnUpdateDownloadTips);
        SoundManager.Instance().StopBGM();
        canvas_group.Alpha = 1;
        before_hide_func = HideAnim;
        for (int i = 0; i < tips.Length; i++) tips[i] = UtilsFunc.I18n($"loading.tips.{i + 1}");
        // any but the last one that was read
        curIndex = (curIndex + Rng.Range(1, tips.Length)) % tips.Length;
        StartRoutine(UpdateTips());
    }

    public override void OnHide()
    {
        if (MapManager.Instance is { } map && MapConfig.GetRow(map.CurMapId) is { bgm: not "" } row) SoundManager.Instance().PlayBGM(row.bgm);
        StopRoutines();
    }

    // a map that was to come belongs to the session that ends
    public override void OnClear() => _showSeq?.Kill();

    public void OnUpdateDownloadTips(object[] param)
    {
        if (param is [string text, ..]) lbl_download_tips.Text = text;
    }

    protected override void OnUpdate() => lbl_way.Node.Get<CanvasGroup>()!.Alpha = black_img.Colour.A;

    /// <summary>Nobody takes a boat to what lies below the same island.</summary>
    private void ShowWay(int map_id)
    {
        lbl_way.Text = UtilsFunc.I18n(MapConfig.GetRow(map_id)?.name ?? "");
        int from = MapManager.Instance.Alive() ? MapManager.Instance.CurMapId : 0;
        stairs.Active = from != map_id && MapConfig.GetRow(from)?.MainMap == MapConfig.GetRow(map_id)?.MainMap;
        voyage.Active = !stairs.Active;
    }

    private IEnumerator UpdateTips()
    {
        for (; ; curIndex = (curIndex + 1) % tips.Length)
        {
            lblTips.Text = tips[curIndex];
            yield return Wait.Seconds(TipSeconds);
        }
    }

    private Sequence ThroughBlack(float wait, Action onBlack, Action onEnd)
    {
        black_img.Colour = Colour.Black.WithAlpha(0);
        return new Sequence().Interval(wait).Append(Tween.Fade(black_img, 1, FadeSeconds)).Call(onBlack)
            .Interval(BlackSeconds).Append(Tween.Fade(black_img, 0, FadeSeconds)).Call(onEnd);
    }
}
