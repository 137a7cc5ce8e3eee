using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>
/// The airship. It flies in, lands beside the player and waits. Tapped, it drops bombs one after the other, the first for nothing,
/// and leaves when the player has had enough.
/// </summary>
[Building(BuildType.AirShipBomb)]
public sealed class BuildAirShipBomb : BuildGameObject
{
    // null while its model is on the way
    private BuildAirShipBombRenderer? ship;
    private AirshipPilot pilot = null!;

    /// <summary>It has landed and waits: it can be tapped, and moved.</summary>
    public bool can_edit { get; private set; } = true;

    /// <summary>One bomb is left, the largest.</summary>
    public static bool IsLastDrop => PlayerDataManager.Instance.CurrentAirshipBombTimes == BombConfig.AirshipDrops - 1;

    /// <summary>What it drops next.</summary>
    public static BombConfig NextDrop => BombConfig.GetRow(IsLastDrop ? BombConfig.LastAirshipDrop : BombConfig.AirshipDrop)!;

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        pilot = new(this);
    }

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        ship = Node.InChildren<BuildAirShipBombRenderer>();
    }

    /// <summary>It was there before the player came.</summary>
    public override void OnPlaced() => pilot.StepOut();

    /// <summary>It comes from the horizon.</summary>
    public override void Appear()
    {
        TakeOff();
        SetLogicPosition(GetLogicPosition(), updateRegister: false, updateFog: true);
        StartRoutine(FlyIn());
    }

    public override void Clear()
    {
        pilot.StepIn();
        base.Clear();
    }

    /// <summary>A story has the stage for itself.</summary>
    public override void UpdatePerSecond()
    {
        bool hidden = can_edit && StoryDataManager.Instance.IsCurrentStoryPlaying();
        if (hidden == IsHideModel) return;
        SetHideModel(hidden);
        if (hidden) pilot.StepIn();
        else if (can_edit) pilot.StepOut();
    }

    public override void OnClick()
    {
        if (can_edit) AirshipBombView.Show(is_fly_away: false);
    }

    public override void OnHold()
    {
        if (can_edit) base.OnHold();
    }

    public override void OnEditEnd(bool cancel)
    {
        base.OnEditEnd(cancel);
        pilot.Follow();
    }

    /// <summary>Drops the next bomb where the nearest things lie that can be cleared. Without any it leaves.</summary>
    /// <returns>whether there are any</returns>
    public bool GotoBomb()
    {
        if (MapManager.Instance.GetAirshipBombPosition() is { } target)
        {
            StartRoutine(DropOn(target, NextDrop, IsLastDrop));
            return true;
        }
        Bomb.TellNothingToClear(FlyAway);
        return false;
    }

    public void FlyAway() => StartRoutine(Leave());

    private IEnumerator FlyIn()
    {
        while (ship == null) yield return null;
        yield return ship.Arrive();
        m_data.ignoreRegisterBlock = false;
        SetLogicPosition(GetLogicPosition(), updateRegister: true, updateFog: true);
        can_edit = true;
        pilot.StepOut();
    }

    private IEnumerator DropOn(Cell target, BombConfig bomb, bool is_last)
    {
        var map = MapManager.Instance;
        map.isBombing = true;
        try
        {
            if (can_edit)
            {
                TakeOff();
                yield return ship!.Rise();
            }
            var ground = map.Logic2WorldPos(target.x + 0.5f, target.y + 0.5f);
            // between the airship and the ground: both are worth a look
            CameraController.Instance?.TweenCameraWorldPos(new(ground + new Vector2(0, BuildAirShipBombRenderer.RISE_HEIGHT * 0.7f), 0), null);
            yield return ship!.FlyOver(ground);
            ship.Hang(is_last);
            yield return Wait.Seconds(1);
            yield return Bomb.CountDownTips(new(ground, 0), GetID());
            yield return ship.LetFall();

            bool answered = false;
            map.RequestBomb(bomb.id, target, null, _ => answered = true);
            yield return ship.Explode();
            while (!answered) yield return null;
        }
        finally
        {
            map.isBombing = false;
        }
        if (StoryDataManager.Instance.IsCurrentStoryPlaying()) FlyAway();
        else AirshipBombView.Show(is_fly_away: is_last);
    }

    private IEnumerator Leave()
    {
        TakeOff();
        yield return ship?.Leave();
        MapManager.Instance.DestroyGameObject(GetID(), now: true);
    }

    /// <summary>From now on it stands in nobody's way.</summary>
    private void TakeOff()
    {
        can_edit = false;
        pilot.StepIn();
        MapGridDataManager.Instance.UnRegisterObject(m_data);
        m_data.ignoreRegisterBlock = true;
        m_data.SetSortingOrder(BuildAirShipBombRenderer.Order);
    }
}
