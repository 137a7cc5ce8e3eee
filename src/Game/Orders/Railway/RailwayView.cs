/*
 * Shows the trains and the two tips over them. OnShow registers for railway and academy news, both
 * of which lead to Refresh, and Refresh hands each item its index; the items fetch their own data.
 * Drags on the window set Data.IsEnter, which the cars read to let a finger unload them as it
 * passes.
 */
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The trains, one below the other.</summary>
public sealed class RailwayView : LayoutBase
{
    public RailwayItem[] trains;
    public TrainTips obj_fill_tips;
    public Node obj_train_info, beside_info;
    public Label txt_return_time;

    /// <summary>Where the pay of a place begins to fly that is being loaded. Whoever refuses the load takes it out again.</summary>
    public static Queue<Vector3> AnimStartPos { get; } = [];

    private static RailwayDataManager Data => RailwayDataManager.Instance;

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.RailwayView);

    public override void OnShow()
    {
        Listen(EventConfig.RAILWAY_INFO_UPDATE, Refresh);
        Listen(EventConfig.ACADEMY_INFO_UPDATE, Refresh);
        obj_fill_tips.Node.Active = obj_train_info.Active = false;
        Refresh();
    }

    public override void OnHide()
    {
        // Hiding in the middle of a drag may bring no end of the drag, so the flag is cleared here
        // too; left set, cars would claim on mere entry.
        Data.IsEnter = false;
        AnimStartPos.Clear();
    }

    /// <summary>Over the engine: how long its trips take.</summary>
    public void ShowTrainTimeTips(Node engine, int train_index)
    {
        if (MapManager.Instance.is_current_visit || Data.GetTrainInfoByIndex(train_index) is not { } train) return;
        int seconds = Data.GetTripSeconds(train);
        string time = UtilsFunc.FormatH2M2S2Trim(seconds, 2);
        // A trip time that differs from the train's own CostTime is set in the format of
        // BuffManager.
        txt_return_time.Text = UtilsFunc.I18n("train.trip", seconds == train.CostTime ? time : string.Format(BuffManager.DeepGreenFormat, time));
        obj_train_info.Position = engine.Position;
        TweenHelper.PopIn(obj_train_info, Vector2.One);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        EventListener.Get(beside_info).onClick = _ => obj_train_info.Active = false;
        EventListener.Get(Node).onBeginDrag = static _ => Data.IsEnter = true;
        EventListener.Get(Node).onEndDrag = static _ => Data.IsEnter = false;
    }

    private void Refresh()
    {
        for (int i = 0; i < trains.Length; i++) trains[i].SetData(i);
    }
}
