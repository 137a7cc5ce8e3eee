using System.Collections;

namespace QuayMeadow.Game;

/// <summary>A barrel that stands on the map. The first tap shows what it would hit and what it costs, the second sets it off.</summary>
[Building(BuildType.Bomb_Static)]
public sealed class BuildBombStaticGameObject : Bomb
{
    private const int Barrel = 4;

    // from the fuse on
    private bool is_bombing;

    public BuildBombStaticGameObject() => AddSign(_ => hud_bomb_cost_info.Show(this), () => IsSelectObj);

    /// <summary>It shows what it would hit.</summary>
    [Unbound]
    public bool IsSelectObj
    {
        get;
        set
        {
            field = value;
            if (value) UpdateBombAreaRendererStatus();
            else marks.Clear();
            CheckSigns();
        }
    }

    /// <summary>In gems. Those of Fern Hollow stand there to be set off.</summary>
    public static int Price => MapManager.Instance.CurMapId == MapIds.FernHollow ? 0 : BombConfig.GetRow(Barrel)?.cost_num ?? 0;

    public override bool TakesEveryTap => IsSelectObj;

    protected override BombConfig? Power => BombConfig.GetRow(Barrel);

    private static IEnumerable<BuildBombStaticGameObject> Selected =>
        [.. MapManager.Instance.DictSceneObjData.Values.Select(static it => it.mBaseGameObject).OfType<BuildBombStaticGameObject>().Where(static it => it.IsSelectObj)];

    /// <summary>Only one barrel at a time shows what it would hit.</summary>
    /// <param name="select_obj">what was tapped; null = the floor</param>
    public static void ClearSelectedBombsExcept(BaseGameObject? select_obj)
    {
        foreach (var barrel in Selected)
            if (barrel != select_obj) barrel.IsSelectObj = false;
    }

    /// <summary>What they would hit may have changed.</summary>
    public static void RefreshAllHUD()
    {
        foreach (var barrel in Selected) barrel.IsSelectObj = true;
    }

    public override void UpdateBombAreaRendererStatus()
    {
        if (IsSelectObj) base.UpdateBombAreaRendererStatus();
    }

    public override void OnClick()
    {
        if (is_bombing || MapManager.Instance.isBombing) return;
        if (FindTargets().Count == 0)
        {
            IsSelectObj = false;
            TellNothingToClear();
        }
        else if (!IsSelectObj) IsSelectObj = true;
        else if (Price == 0) SetOff();
        else CostGemConfirmView.Show(Price, UtilsFunc.I18n(build_config.name), SetOff);
    }

    public override void Clear()
    {
        IsSelectObj = false;
        base.Clear();
    }

    public override IEnumerator DestoryGameObjectCo() => Explode();

    private void SetOff()
    {
        if (is_bombing || !this.Alive()) return;
        is_bombing = MapManager.Instance.isBombing = true;
        IsSelectObj = false;
        StartRoutine(CountDown());
    }

    /// <summary>It goes up with what it clears; refused, it stands there as before.</summary>
    private IEnumerator CountDown()
    {
        ShowPreBombEffect();
        yield return CountDownTips(GetHUDWorldPosition(), GetID());
        MapManager.Instance.RequestBomb(Barrel, GetLogicPosition(), Data, exploded =>
        {
            is_bombing = MapManager.Instance.isBombing = false;
            if (!this.Alive()) return;
            if (exploded) MapManager.Instance.DeleteMapGameObject(GetID(), now: false);
            else PutOut();
        });
    }
}
