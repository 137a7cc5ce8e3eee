/*
 * Lets a player sow, harvest and hasten crops, which are kept per map in a list of the map's
 * owner. Each action builds a `Field` from an item id; its constructor checks the building and
 * finds or adds its `CropData` in that list, so a change to `Crop` is a change to what is kept.
 * The action then checks and charges, changes the crop, and calls `Tell` to put it into the
 * answer. Plain fields are emptied at once by `Reap`, plant mines are worked off by `Mine`, over
 * several harvests if need be.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Crops of a field have come into the bag.</summary>
internal readonly record struct Harvested(int MapId, int CropId, int Count);

/// <summary>
/// What grows on fields. Nothing is done while it grows: a crop is its seed and the time at which it is ripe. A drag over many
/// fields is one action; a field that does not fit refuses all of it.
/// </summary>
internal static class Crops
{
    [Hears]
    public static void OnShown(Call call, Shown shown) => call.Reply("crop_list", CropsOf(shown.Owner, shown.MapId));

    /// <summary>What grows must be harvested before its field goes.</summary>
    [Hears]
    public static void OnTakenUp(Call call, TakenUp taken)
    {
        // The entry goes along with the building, even when the field is empty; otherwise the list
        // would go on naming an item that no longer stands there.
        var known = CropsOf(call, taken.MapId).CropDatas;
        call.Require(!known.Exists(it => it.ItemId == taken.Building.ItemId && it.IsPlanted), $"Something grows on {taken.Building.ItemId}");
        known.RemoveAll(it => it.ItemId == taken.Building.ItemId);
    }

    [ServerAction("seed")]
    public static void Sow(Call call, int[] item_id, int crop_id, int map_id)
    {
        var recipe = call.Tables.Find<ItemComposeConfig>(crop_id);
        // The pattern refuses a crop without a recipe and a recipe without any cost, so
        // `cost_num[0]` can be read below. A crop without an item row counts as unlocked from
        // level 0.
        call.Require(recipe is { cost_num: [_, ..] } && (call.Tables.Find<ItemConfig>(crop_id)?.unlock ?? 0) <= call.Player.Level, $"{crop_id} cannot be sown yet");
        foreach (var id in item_id)
        {
            var field = new Field(call, map_id, id);
            call.Require(!field.Crop.IsPlanted && field.Row.CountOf(crop_id) > 0, $"{crop_id} does not go onto {id}");
            // Paid once per field: three fields at a price of 5 take 15 gold.
            call.Take(ItemIds.Gold, recipe.cost_num[0]);

            field.Crop.CropId = crop_id;
            // The buffs that run now settle the whole growing time; later ones change nothing, as
            // only `Ripen` moves `EndTime` again. The output buff, by contrast, is read at
            // harvest.
            field.Crop.TotalTime = Growth.SecondsOf(recipe.cost_time, Buffs.TimeFactor(call.RunningBuffs, call.Tables.Find<LaboratoryConfig>, field.Row.id));
            field.Crop.EndTime = call.Now + field.Crop.TotalTime;
            // Only `Mine` works this off. A crop without a resource row starts at 0.
            field.Crop.LeftCost = call.Tables.Find<MapResourceConfig>(crop_id)?.cost ?? 0;
            field.Crop.Times++;
            field.Tell();
        }
    }

    /// <param name="power">The energy to spend on what has grown in a plant mine.</param>
    [ServerAction("harvest")]
    public static void Harvest(Call call, int[] item_id, int map_id, int power = 0)
    {
        foreach (var id in item_id)
        {
            var field = new Field(call, map_id, id);
            call.Require(field.Crop.IsRipe(call.Now), $"Nothing on {id} is ripe");
            if (field.IsMine)
                field.Mine(power);
            else
                field.Reap();
            field.Tell();
        }
    }

    [ServerAction("cultivate_speed")]
    public static void Ripen(Call call, int item_id, int cost_type, int map_id)
    {
        var field = new Field(call, map_id, item_id);
        var (crop, pieces) = (field.Crop, field.Row.CountOf(field.Crop.CropId));
        // Taken before `EndTime` is moved, as the price in gems depends on the time still left.
        // Tonics depend on the pieces alone.
        var left = crop.SecondsLeft(call.Now);
        call.Require(left > 0, $"Nothing grows on {item_id}");

        if (cost_type == ItemIds.Gem)
        {
            call.Take(ItemIds.Gem, Growth.GemsToFinish(left, crop.TotalTime, call.Tables.Find<ItemComposeConfig>(crop.CropId)?.speedup_cost_gem ?? 1, pieces));
        }
        else
        {
            call.Require(cost_type == Growth.Tonic && map_id == MapIds.Home && !field.IsMine, $"{cost_type} ripens nothing there");
            call.Take(Growth.Tonic, Growth.TonicsToFinish(pieces));
        }
        // The crop is only made ripe here; the goods still need a `Harvest`.
        crop.EndTime = call.Now;
        field.Tell();
    }

    private static CropList CropsOf(Call owner, int mapId) => owner.Get<CropList>($"crop_list.{mapId}");

    /// <summary>A finished field that the player can reach, with what is on it.</summary>
    private sealed class Field
    {
        private readonly Call call;
        private readonly int mapId;

        public Field(Call call, int mapId, int itemId)
        {
            this.call = call;
            this.mapId = mapId;
            var item = call.Map(mapId).Reach(itemId, OBJECT_TYPE.BUILD);
            Row = call.Tables.Find<MapBuildingConfig>(item.ResourceId)!;
            call.Require(item.Status == 0 && (BuildType)Row.type is BuildType.Plant or BuildType.PlantMine, $"{itemId} is no field");

            var known = CropsOf(call, mapId).CropDatas;
            // A field that was never sown has no entry yet, so it gets an empty one, and adding it
            // keeps what the action writes into it.
            Crop = known.Find(it => it.ItemId == itemId) ?? new CropData { ItemId = itemId };
            known.AddOnce(Crop);
        }

        public MapBuildingConfig Row { get; }
        public CropData Crop { get; }
        public bool IsMine => Row.type == (int)BuildType.PlantMine;

        public void Reap()
        {
            // Crop and count are read before `CropId` is cleared, because the count is looked up
            // by the crop.
            var goods = Crop.CropId;
            var count = Growth.PiecesOf(Row.CountOf(goods), Buffs.OutputFactor(call.RunningBuffs, call.Tables.Find<LaboratoryConfig>, Row.id));
            Crop.CropId = 0;
            call.Give(goods, count);
            call.Happened(new Harvested(mapId, goods, count));
        }

        public void Mine(int power)
        {
            Crop.LeftCost -= call.Work(power, Crop.LeftCost);
            // Not worked off yet, so the crop stays ripe for the next harvest. With 10 left and 4
            // worked, 6 remain; once those are worked too, the field is cleared and the drop
            // falls.
            if (Crop.LeftCost > 0)
                return;
            var row = call.Tables.Find<MapResourceConfig>(Crop.CropId)!;
            Crop.CropId = 0;
            call.DropFrom(row);
            call.Happened(new Mined(mapId, row.id, Crop.ItemId));
        }

        public void Tell() => call.Reply<CropList>("crop_list").CropDatas.Add(Crop);
    }
}
