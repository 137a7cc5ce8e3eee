/*
 * Covers the island around the player with busy workshops, then times how long the window of one
 * takes to open. It all happens inside the first IsReady call that finds the island ready: Begin
 * places the buildings, gives them work and moves the camera, then OpenWindow runs frames itself
 * until the window shows. Later calls only return the flag, so the measured frames are those of
 * the busy island.
 */
using System.Diagnostics;
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Game;
using QuayMeadow.Shared;

namespace QuayMeadow.Benchmark;

/// <summary>The home island with workshops as far as the screen reaches, all of which smoke, turn and hammer.</summary>
internal sealed class WorkshopsAtWork : HomeIsland
{
    private const int Workshops = 40, InRow = 8, Side = 3, Hour = 3600;

    private bool begun;
    private double opening;

    public override string Name => $"home island, {Workshops} workshops at work";

    public override string Notes => $"the window of one opened in {opening:F0} ms";

    public override bool IsReady
    {
        get
        {
            if (!begun && base.IsReady)
            {
                begun = true;
                opening = OpenWindow(Begin());
            }
            return begun;
        }
    }

    /// <returns>one of them</returns>
    private static BaseGameObjectData Begin()
    {
        var (map, queue) = (MapManager.Instance, new ComposeList());
        int[] kinds = [.. MapBuildingConfig.config.Values.Where(static row => row.type == (int)BuildType.Compose).Select(static row => row.id)];
        var corner = map.CurPlayerGameobject!.GetLogicPosition();
        BaseGameObjectData workshop = null!;
        for (int i = 0; i < Workshops; i++)
        {
            // Eight to a row and three cells apart: workshop 10 lands 6 cells along x and 3 along
            // y from the player. The kinds take turns.
            workshop = Put(kinds[i % kinds.Length], corner + new Cell(i % InRow * Side, i / InRow * Side));
            // ItemId ties the work to its building. The end lies an hour ahead, so that the work
            // is not over while frames are measured.
            queue.ComposeItems.Add(new() { Id = i + 1, ItemId = workshop.id, ResourceId = MapBuildingConfig.GetRow(workshop.resource_id)!.compose_item_id[0], EndTime = TimeManager.Instance.GetServerTime() + Hour });
        }
        ComposeDataManager.Instance.UpdateComposeList(queue);
        // In whole cells: 8 * 3 / 2 = 12 along x, and 40 / 8 * 3 / 2 = 7 along y.
        var middle = map.Logic2WorldPos(corner.x + InRow * Side / 2, corner.y + Workshops / InRow * Side / 2);
        CameraController.Instance!.MoveCameraTo(middle.X, middle.Y);
        return workshop;
    }

    /// <returns>the milliseconds of all frames until it is seen whole</returns>
    private static double OpenWindow(BaseGameObjectData workshop)
    {
        long start = Stopwatch.GetTimestamp();
        ItemComposeView.Show(workshop);
        while (!GUIManager.IsShow(LayoutType.ItemComposeView)) Frame.Run();
        Frame.Run();
        double passed = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        GUIManager.Instance.HideLayout(LayoutType.ItemComposeView);
        return passed;
    }
}
