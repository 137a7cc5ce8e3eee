using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Puts something new on the map. It is shown under the finger first; the server is asked when the player agrees.</summary>
internal sealed class Placement(MapCameraController controller)
{
    private const int FirstChest = 79999;

    /// <summary>So many cells what is let go slips to a free place. Farther away it would not be where the player wants it.</summary>
    private const int SlipCells = 2;

    /// <summary>Whoever finds it so many cells from where they let go wants to know why.</summary>
    private const int FarAway = 3;

    private int create_id;
    // how many more may follow, this one included
    private int current_max_can_build_count;

    /// <summary>It was won, and costs nothing.</summary>
    public bool IsPrizeCreate { get; private set; }
    public bool IsChestCreate { get; private set; }

    /// <summary>Requests that the server has not answered yet.</summary>
    public int currentBuildingCount { get; private set; }

    /// <param name="create_id">a building, or the number of a prize</param>
    /// <param name="point">of the screen</param>
    /// <param name="isPrize">which of the two</param>
    public void PreCreatBuilding(int create_id, Vector2 point, bool isPrize)
    {
        Begin(create_id, MapManager.Instance.GetLogicPosByScreenPos(point), isPrize);
        controller.CurEditingObj?.PreviewAround(point);
    }

    /// <summary>Takes a building out of the bag and shows it beside others of its kind, those first that the player sees.</summary>
    public void PlaceStored(int building)
    {
        var row = MapBuildingConfig.GetRow(building)!;
        var size = new Cell(row.size_x, row.size_y);
        var middle = MapManager.Instance.GetLogicPosByScreenPos(Host.ScreenSize / 2);
        var others = MapManager.Instance.GetBuildingBaseGameDataByResourceId(building).Where(static it => !it.IsInFog()).OrderBy(it => it.logic_pos.DistanceTo(middle)).ToList();
        var place = others.Select(NextPlace.Beside).FirstOrDefault(it => FreeGround.IsFree(new(it, size)), FreeGround.None);
        Begin(building, place != FreeGround.None ? place : FreeGround.ForBuilding(others.Count > 0 ? others[0].logic_pos : middle, 0, size), isPrize: false);
        if (controller.CurEditingObj is { } shown) CameraController.Instance?.TweenIntoSight(shown.Ground);
    }

    /// <summary>
    /// Nobody is left alone with a bad place, nor carried off from where they want something: what is dropped slips aside by itself, and stays
    /// where it would have to go farther, so that one sees what is in its way and where there is room. What nobody has put anywhere goes as far as it must.
    /// </summary>
    /// <param name="building">what is being placed or moved</param>
    /// <param name="is_new">no finger has put it down yet</param>
    /// <param name="is_dropped">there, and not only looked at</param>
    public void OfferRoom(BaseGameObject building, bool is_new, bool is_dropped)
    {
        bool is_shown_around = StoryDataManager.Instance.IsCurrentStoryPlaying(), goes_far = is_new && !is_dropped || is_shown_around;
        if (is_shown_around ? controller.InputStatus != MapInputStatus.Creating : !is_new && !is_dropped) return;
        var wanted = building.Ground;
        if (!building.FindRoom(in_sight: is_new && !is_dropped, goes_far ? int.MaxValue : SlipCells))
        {
            if (!is_shown_around) csConsoleLayout.TellTaken();
            return;
        }
        if (goes_far) CameraController.Instance?.TweenIntoSight(building.Ground);
        if (is_dropped) TellWhyItSlipped(wanted, building);
    }

    /// <summary>Tells what does not look as if it took up ground: people and what sleeps, and thin fog, unless there is more to see in the way.</summary>
    /// <returns>whether any of them does</returns>
    public static bool TellWhatIsThere(Footprint wanted)
    {
        bool is_foggy = false, is_seen = false;
        foreach (var cell in wanted.Cells)
        {
            // animals, and whom the player leads, make way
            var block = MapGridDataManager.Instance.GetGridBlockType(cell.x, cell.y);
            if (block == BlockType.None) continue;
            var there = MapGridDataManager.Instance.GetRegistObj(cell.x, cell.y);
            string? name = there is { type: OBJECT_TYPE.ACTOR } && NPCConfig.GetRow(there.resource_id) is { } person ? UserNames.Of(person) : null;
            if (there?.IsInFog() == false)
            {
                is_seen = true;
                if (name == null && !there.IsLocked()) continue;
                HUDController.Tell(name != null ? "ui.place.somebody" : "ui.place.asleep", name ?? "");
                return true;
            }
            // what nobody sees yet reaches out of thick fog
            is_foggy |= there != null || FogManager.Instance.IsFogOver(cell) || block == BlockType.BuildingOrRes;
        }
        if (!is_foggy || is_seen) return false;
        HUDController.Tell("ui.place.fog");
        return true;
    }

    /// <summary>What has gone far has not found any ground nearer.</summary>
    private static void TellWhyItSlipped(Footprint wanted, BaseGameObject building)
    {
        int way = building.Ground.At.DistanceTo(wanted.At);
        if (way > 0 && !TellWhatIsThere(wanted) && way > FarAway * FarAway) HUDController.Tell("ui.place.moved");
    }

    private void Begin(int create_id, Cell cell, bool isPrize)
    {
        if (controller.InputStatus != MapInputStatus.Normal) controller.CancelBuilding();
        this.create_id = create_id;
        IsPrizeCreate = isPrize;
        int id = GetResourceIDByCreateID(create_id, isPrize);
        IsChestCreate = id > FirstChest;
        current_max_can_build_count = GetMaxCanBuildCount(id, isPrize);
        PreCreatBuildingImpl(id, cell);
    }

    /// <summary>Takes a popper out of the bag, one after the other; where there is none, to where one gets some.</summary>
    /// <param name="point">of the screen</param>
    public void PreCreateBomb(Vector2 point)
    {
        if (controller.InputStatus != MapInputStatus.Normal || MapManager.Instance.isBombing) return;
        if (BagDataManager.Instance.GetBombCount() < 1) GemChargeView.Show(GemChargeView.GemCostType.bomb);
        else if (MapManager.Instance.GetAirshipBombPosition() == null) Bomb.TellNothingToClear();
        else PreCreatBuilding(BuildingIds.Popper, point, isPrize: false);
    }

    public static int GetResourceIDByCreateID(int create_id, bool is_prize) =>
        is_prize ? BagDataManager.Instance.GetPrizeById(create_id)?.ResourceId ?? 0 : create_id;

    /// <summary>What the player agrees to is asked for, once it is paid.</summary>
    public void RequestBuildBuilding()
    {
        if (controller.CurEditingObj is not { } preview) return;
        if (preview is BuildBombGameObject bomb)
        {
            controller.InputStatus = MapInputStatus.Normal;
            csConsoleLayout.Instance.HideConsole();
            bomb.GoOff();
            return;
        }
        int id = preview.GetConfigID();
        var bag = BagDataManager.Instance;
        if (IsPrizeCreate) Send(preview, "prize_place", "prize_id", create_id, bag.AddPrizeCache(create_id));
        else if (bag.GetItemCountById(id) > 0) Send(preview, "build", "resource_id", id, bag.UpdateBagCache(id, -1));
        else if (MapBuildingConfig.GetRow(id) is { } row) Buy(preview, row);
    }

    /// <summary>What the one that is being placed costs. It is counted among those that stand already.</summary>
    public static int PriceOf(MapBuildingConfig row) => BuildingShop.Price(row, MapManager.Instance.GetBuildingCountByResourceId(row.id) - 1);

    private int GetMaxCanBuildCount(int id, bool is_prize)
    {
        var bag = BagDataManager.Instance;
        if (is_prize) return bag.GetPrizeById(create_id)?.Count ?? 0;
        if (MapBuildingConfig.GetRow(id) is not { create_in_turn: not 0 } row) return 0;
        int stored = bag.GetItemCountById(id);
        if (stored > 0 || id == BuildingIds.Popper) return stored;
        return BuildingShop.Limit(row, PlayerDataManager.Instance.Player!.Level) is { } limit ? limit - MapManager.Instance.GetBuildingCountByResourceId(id) : int.MaxValue;
    }

    /// <summary>Shows it at once, though its model may still be on the way.</summary>
    private void PreCreatBuildingImpl(int id, Cell cell)
    {
        // what was won needs no builder
        bool finished = IsPrizeCreate && MapBuildingConfig.GetRow(id) is { IsBuiltInSteps: true };
        var data = new BaseGameObjectData { id = MapManager.Instance.GetUniqueID(), type = OBJECT_TYPE.BUILD, resource_id = id, status = finished ? 0 : 1, logic_pos = cell };
        if (IsChestCreate) (data.type, data.resource_id, data.chest_id) = (OBJECT_TYPE.CHEST, MapChestConfig.GetRow(id)?.show_model_id ?? 0, id);
        if (data.GetSize() == default) return;

        controller.InputStatus = id == BuildingIds.Popper ? MapInputStatus.Bomb : MapInputStatus.Creating;
        MapManager.Instance.CreateMapGameObject(data, null);
        var preview = data.mBaseGameObject!;
        // also where fog lies; a model that has come wears its own look
        preview.SetModelName(data.GetResName(), controller.KeepMarked, force_load: true);
        controller.CurEditingObj = preview;
        csConsoleLayout.Instance.SetData(preview, is_create: true, IsPrizeCreate);
        preview.PreviewLogicPos(cell);
    }

    private void Buy(BaseGameObject preview, MapBuildingConfig row)
    {
        int cost = PriceOf(row);
        var player = PlayerDataManager.Instance;
        if (row.price_type == ItemIds.Gem) CostGemConfirmView.Show(cost, UtilsFunc.I18n(row.name), () => { if (controller.CurEditingObj == preview) Pay(player.SetGemCache(-cost)); });
        else if (row.price_type != ItemIds.Gold) return;
        else if (player.GetGoldNum() < cost) PaymentView.Show(PaymentView.GoldPage);
        else Pay(player.SetGoldCache(-cost));

        void Pay(PendingChange spent) => Send(preview, "build", "resource_id", row.id, spent);
    }

    private void Send(BaseGameObject preview, string action, string what, int id, PendingChange spent)
    {
        var data = preview.Data;
        Form form = new() { { "map_id", MapManager.Instance.CurMapId }, { "x", data.logic_pos.x }, { "y", data.logic_pos.y }, { what, id } };
        if (action == "build") form.AddRange([new("resource_type", "2"), new("rotate", "0")]);
        currentBuildingCount++;
        NetworkManager.Instance.Request(action, form, () => End(data), () =>
        {
            End(data);
            Arranging.TellRefused();
        }, pending: spent);

        preview.OnEditEnd(cancel: false);
        controller.InputStatus = MapInputStatus.Normal;
        // it waits for the server in its place: nothing else can be put there meanwhile
        preview.is_build_ready = false;
        preview.SetRenderStyle(OBJ_RENDER_STYLE.TRANSPARENT);
        MapGridDataManager.Instance.RegisterObject(data);
        // who stands there sees by that where there is room
        controller.ShowPlaced(preview);

        if (--current_max_can_build_count > 0 && !StoryDataManager.Instance.IsCurrentStoryPlaying())
            OfferNext(data);
        else csConsoleLayout.Instance.HideConsole();
    }

    private void OfferNext(BaseGameObjectData last)
    {
        PreCreatBuildingImpl(GetResourceIDByCreateID(create_id, IsPrizeCreate), NextPlace.Beside(last));
        if (controller.CurEditingObj is not { } next) return;
        csConsoleLayout.Instance.OfferAnother();
        if (next.FindRoom(in_sight: false)) CameraController.Instance?.TweenIntoSight(next.Ground);
        else csConsoleLayout.TellTaken();
    }

    /// <summary>The server's own object stands there now, or none.</summary>
    private void End(BaseGameObjectData preview)
    {
        currentBuildingCount--;
        var map = MapManager.Instance;
        // the map may have been left, and another object may have the number
        if (map.GetGameObjectData(preview.id) != preview) return;
        map.DeleteMapGameObject(preview.id, now: true);
        MapGridDataManager.Instance.Update();
        map.sorting_order_dirty = true;
        controller.CurEditingObj = controller.CurEditingObj;
    }
}
