/*
 * Lays a grid of fields beside one another on the home island, once it is ready, and sows them.
 * The flag sown lets this happen at a single poll, which already reports ready.
 */
using QuayMeadow.Game;
using QuayMeadow.Shared;

namespace QuayMeadow.Benchmark;

/// <summary>The home island with fields as far as the screen reaches, on which all kinds of crops grow.</summary>
internal sealed class FieldsInCrop : HomeIsland
{
    private const int Field = 20018, Fields = 60, InRow = 10;

    private bool sown;

    public override string Name => $"home island, {Fields} fields with crops";

    public override string Notes => "";

    public override bool IsReady
    {
        get
        {
            if (!sown && base.IsReady)
            {
                sown = true;
                Sow();
            }
            return sown;
        }
    }

    private static void Sow()
    {
        var map = MapManager.Instance;
        // Needs a field that is already on the map, since the grid starts at its position.
        var (corner, now) = (map.GetBuildingBaseGameDataByResourceId(Field)[0].logic_pos, TimeManager.Instance.GetServerTime());
        int[] crops = MapBuildingConfig.GetRow(Field)!.compose_item_id;
        for (int i = 0; i < Fields; i++)
        {
            // Fields lie two cells apart: number 23 goes to column 3, row 2, which is 6 and 4
            // cells from the corner.
            var field = Put(Field, corner + new Cell(i % InRow * 2, i / InRow * 2));
            int crop = crops[i % crops.Length], seconds = ItemComposeConfig.GetRow(crop)!.cost_time;
            // Staggers the growth in fifths: a crop of 100 seconds ends after 0, 20, 40, 60 or 80.
            CropsDataManager.Instance.UpdateCropsData(new() { ItemId = field.id, CropId = crop, TotalTime = seconds, EndTime = now + seconds * (i % 5) / 5 });
        }
        // The grid measures 20 by 12 cells, so its middle is 10 and 6 from the corner.
        CameraController.Instance!.MoveCameraTo(map.Logic2WorldPos(corner.x + InRow, corner.y + 6).X, map.Logic2WorldPos(corner.x + InRow, corner.y + 6).Y);
    }
}
