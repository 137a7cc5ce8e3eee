using System.Collections;

namespace QuayMeadow.Game;

/// <summary>A bomb from the player's hand. While it is being placed, it shows what it would hit.</summary>
[Building(BuildType.Bomb)]
public sealed class BuildBombGameObject : Bomb
{
    private const int FromHand = 1;
    private const float FuseSeconds = 3;

    protected override BombConfig? Power => BombConfig.GetRow(FromHand);

    public override bool IsBomb() => true;

    public override bool UpdateBlockGridRender(bool force_update_mesh)
    {
        UpdateBombAreaRendererStatus();
        bool free = marks.Any && ShowPlace();
        if (render_style == OBJ_RENDER_STYLE.HIGHLIGHTED) SetRenderStyle(OBJ_RENDER_STYLE.HIGHLIGHTED, free ? HIGHLIGHT_GREEN : HIGHLIGHT_RED);
        return free;
    }

    /// <summary>It lies where the player wants it, and goes off a little later.</summary>
    public void GoOff()
    {
        var spent = BagDataManager.Instance.UpdateBagCache(BagDataManager.BombItem, -1);
        var (map, place) = (MapManager.Instance, GetLogicPosition());
        SetLogicPosition(place, updateRegister: true, updateFog: true);
        ShowPreBombEffect();
        map.isBombing = true;
        MainMenuView.BombTick();
        var bang = map.Shown.WhileHere(() => map.RequestBomb(FromHand, place, null, exploded =>
        {
            spent.Cancel();
            map.isBombing = false;
            // one that the server has refused is back in the bag
            map.DeleteMapGameObject(GetID(), now: !exploded);
        }));
        TimerManager.Instance.DelayCallFunc(_ => bang(), FuseSeconds);
    }

    public override IEnumerator DestoryGameObjectCo() => Explode();
}
