using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Moves, turns, stores and sells what stands on the map. What the server refuses is as it was.</summary>
internal sealed class Arranging(MapCameraController controller)
{
    /// <summary>Free above it for its signs, on the way to the bag.</summary>
    private const int RoomAbove = 300;

    public static void TellRefused()
    {
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.cant_use);
        HUDController.Tell("ui.place.refused");
    }

    /// <summary>Leaves a building where the player has put it, or takes it back when it cannot stand there.</summary>
    public void RequestMoveBuilding(BaseGameObject building)
    {
        var (at, rotate) = (building.GetLogicPosition(), building.GetRotate());
        bool moved = at != building.ServerLogicPos || rotate != building.ServerLogicRotate;
        if (moved && !building.UpdateBlockGridRender(false))
        {
            PutBack(building);
            return;
        }
        building.SetLogicPosition(at, updateRegister: true, updateFog: true);
        if (moved)
            NetworkManager.Instance.Request("move",
                new() { { "map_id", MapManager.Instance.CurMapId }, { "x", at.x }, { "y", at.y }, { "item_id", building.GetID() }, { "rotate", (int)rotate } },
                null, MapManager.Instance.Shown.WhileHere(() => OnMoveRefused(building)));
    }

    /// <summary>To where the server knows it to be.</summary>
    public static void PutBack(BaseGameObject building)
    {
        MapGridDataManager.Instance.UnRegisterObject(building.Data);
        building.SetRotate(building.ServerLogicRotate, null, updateRegister: false);
        building.SetLogicPosition(building.ServerLogicPos, updateRegister: true, updateFog: true);
    }

    public void RotateBuilding()
    {
        if (controller.CurEditingObj is not { } building) return;
        bool free = building.SetRotate(building.GetRotate() == OBJ_ROTATE.LEFT ? OBJ_ROTATE.RIGHT : OBJ_ROTATE.LEFT, controller.KeepMarked, updateRegister: false);
        csConsoleLayout.Instance.SetOkEnable(free);
    }

    /// <summary>Into the bag. With several of a kind the next one is at hand.</summary>
    public void RequestPackUpBuilding()
    {
        if (controller.CurEditingObj is not { } building) return;
        var next = GetNextStoreObj(building.Data);
        CoroutineManager.instance!.StartRoutine(RequestPackUpBuildingAnim(building.GetConfigID(), building.GetUIPosition(false, true, RoomAbove)));
        TakeUp(building, "pack_up");
        if (next?.mBaseGameObject is { } other) Select(other);
        else csConsoleLayout.Instance.HideConsole();
    }

    public void RequestSellBuilding()
    {
        if (controller.CurEditingObj is not { } building || MapBuildingConfig.GetRow(building.GetConfigID()) is not { } row) return;
        ConfirmView.Show(UtilsFunc.I18n("recover.title"), UtilsFunc.I18n("recover.tips", row.sale_price), spr: false, Sell, oneBtn: false,
            UtilsFunc.I18n("recover.btn.ok"), UtilsFunc.I18n("recover.btn.cancel"), funcCancel: null, [.. row.icon], show_gem: false, end_gold_effect: true, ConfirmView.Top, destroys: true);

        void Sell()
        {
            if (controller.CurEditingObj != building) return;
            csConsoleLayout.Instance.HideConsole();
            TakeUp(building, "sell_building");
        }
    }

    private void OnMoveRefused(BaseGameObject building)
    {
        // lifted again, it goes back when it is let go
        if (building.Alive() && !building.IsBeingPlaced) PutBack(building);
        TellRefused();
    }

    /// <summary>The nearest other one of its kind, for those that are stored one after the other.</summary>
    private static BaseGameObjectData? GetNextStoreObj(BaseGameObjectData stored) => MapBuildingConfig.GetRow(stored.resource_id) is not { store_in_turn: 1 } ? null
        : MapManager.Instance.GetBuildingBaseGameDataByResourceId(stored.resource_id).Where(it => it != stored && it.can_edit && !it.IsInFog())
            .MinBy(it => it.logic_pos.DistanceTo(stored.logic_pos));

    private static IEnumerator RequestPackUpBuildingAnim(int id, Vector3 from)
    {
        // its way ends at a button that may still be rising
        while (GUIManager.Instance.IsHaveOpenAnimteLayout()) yield return null;
        UIItemAnimationManager.Instance.PlayClaimItemAnim(new BagItemData(id), from);
    }

    private void TakeUp(BaseGameObject building, string action)
    {
        var (map, data) = (MapManager.Instance, building.Data);
        data.SetRotate(building.ServerLogicRotate);
        data.SetLogicPosition(building.ServerLogicPos, updateRegister: false);
        controller.Drop();
        map.DeleteMapGameObject(data.id, now: true);
        NetworkManager.Instance.Request(action, new() { { "map_id", map.CurMapId }, { "item_id", data.id } }, null, map.Shown.WhileHere(() =>
        {
            map.CreateGameObject(data, static it => it?.Appear());
            TellRefused();
        }));
    }

    private void Select(BaseGameObject building)
    {
        controller.InputStatus = MapInputStatus.Editing;
        controller.CurEditingObj = building;
        var (place, canvas) = (building.GetUIPosition(false, true, 0), GUIManager.Instance.canvasScaler);
        if (Math.Abs(place.X) > canvas.width / 2 || Math.Abs(place.Y) > canvas.height / 2) CameraController.Instance?.MoveToTarget(building.Data, speed: 1, open_building: false);
    }
}
