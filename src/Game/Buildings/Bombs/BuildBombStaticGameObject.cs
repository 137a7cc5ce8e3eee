using System.Collections;

namespace QuayMeadow.Game;

/// <summary>A barrel that stands on the map. The first tap shows what it would hit and what it costs, the second sets it off.</summary>
[Building(BuildType.Bomb_Static)]
public sealed class BuildBombStaticGameObject : Bomb
{
    private const int Barrel = 4;

    /// <summary>The barrels of this map stand there to be set off.</summary>
    private const int FreeMap = 3;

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
            if (value) marks.Show(FindTargets());
            else marks.Clear();
            CheckSigns();
        }
    }

    public static int Price => MapManager.Instance.CurMapId == FreeMap ? 0 : BombConfig.GetRow(Barrel)?.cost_num ?? 0;

    protected override BombConfig? Power => BombConfig.GetRow(Barrel);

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
        else CostGemConfirmView.Show(Price, SetOff);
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

    /// <summary>The server takes it off the map when it goes up; refused, it stands there as before.</summary>
    private IEnumerator CountDown()
    {
        LightFuse();
        yield return CountDownTips(GetHUDWorldPosition(), GetID());
        MapManager.Instance.RequestBomb(Barrel, GetLogicPosition(), Data, exploded =>
        {
            is_bombing = MapManager.Instance.isBombing = false;
            if (!exploded && this.Alive()) PutOut();
        });
    }
}
