/*
 * Moves one boat between its berth and an island and answers taps on it. The root calls Init when
 * the sea opens, UpdatePerFrame in its own update and Clear when it is disabled. The position on
 * the route, anim_u, comes from the server clock through SeaLeg, except while a paid return plays:
 * then tweener_move drives it and the frame update leaves it alone. ISLAND_3D_SKIP_EVENT starts
 * that tween.
 */
using System.Numerics;
using Player;

namespace QuayMeadow.Game;

/// <summary>A boat of the pier, where it is on its trip. The node itself marks its berth.</summary>
public sealed class Island3dShipObj : Island3dBaseObj
{
    private const float LegSeconds = 2.5f, RouteStep = 0.02f, Ahead = 0.01f;
    private const int HomeYaw = 135, BackYaw = -45;

    /// <summary>What is seen of it.</summary>
    public Node boat;
    public Mesh3D ship_trans;
    public Mesh meshEmpty, meshFull;
    public Node obj_move_eff, obj_stay_eff, obj_gift, sr_ads;
    public LineRenderer waypoints;
    public Label txt_tips;

    /// <summary>Which of the player's boats it is, from 0.</summary>
    [Unbound] public int ship_index;

    private readonly Listening listening = new();
    private BezierCurve? cur_route;
    // somebody has paid for its return: it hurries home
    private Tween? tweener_move;
    /// <summary>
    /// 0 is the berth and 1 the island; is_leave tells the way out from the way home.
    /// </summary>
    private float anim_u;
    private bool is_leave;

    private static IslandDataManager Data => IslandDataManager.Instance;
    private static int Now => TimeManager.Instance.GetServerTime();

    private PierShip? Ship => Data.GetShipInfoByID(Data.GetShipIDByIndex(ship_index));
    private bool is_anim_playing => tweener_move != null;

    public override void OnClick()
    {
        if (Ship is not { } ship) return;
        if (ship.IsAway(Now)) IslandShipGoToIslandView.show(ship.Id);
        else if (ship.IsBack(Now)) Data.RequestClaimShip(ship.Id);
        else ShowHint();
    }

    /// <summary>The sea opens.</summary>
    public void Init()
    {
        listening.To(EventConfig.ISLAND_3D_SKIP_EVENT, DOPlayShipAnim);
        txt_tips.Node.Active = false;
    }

    public void Clear()
    {
        listening.Stop();
        Tween.Kill(txt_tips);
        Tween.Kill(txt_tips.Node);
        StopHurrying();
    }

    public void UpdatePerFrame()
    {
        var ship = Ship;
        boat.Active = ship != null;
        // A boat that is gone or idle has no trip left to play, so the tween ends.
        if (ship == null || ship.IsIdle) StopHurrying();
        // A hurrying boat counts as sailing even if the server already has it back; the gift waits
        // for the tween's end.
        bool sails = is_anim_playing || ship?.IsAway(Now) == true, is_back = !sails && ship?.IsBack(Now) == true;
        waypoints.Node.Active = sails;
        if (ship == null) return;

        obj_move_eff.Active = sails;
        obj_stay_eff.Active = !sails;
        obj_gift.Active = is_back;
        sr_ads.Active = sails && AdsDataManager.Instance.GetAdsByType(AdsUIType.Island)?.building_id == ship.Id;
        if (sails)
        {
            // The root charts the curves in the order of shipObjs, so ship_index finds the one
            // from this berth.
            UpdateCurves(Island3dRoot.Instance!.IslandOf(ship.IslandConfigId).ship_curves[ship_index]);
            if (!is_anim_playing) (anim_u, is_leave) = SeaLeg.Of(ship, Now);
            SetShipPosition();
        }
        else SetShipPosition(is_back);
        ship_trans.SortingOrder = Island3dRoot.OrderAt(boat.Position.Y);
    }

    protected override void OnCreate() => EventListener.Get(obj_gift).onClick = EventListener.Get(sr_ads).onClick = _ => OnClick();

    private void UpdateCurves(BezierCurve route)
    {
        if (cur_route == route) return;
        cur_route = route;
        waypoints.Points = [.. cur_route.GetWayPoints(RouteStep).Select(it => Node.ToLocal(new Vector2(it.X, it.Y)))];
    }

    /// <summary>On its way.</summary>
    private void SetShipPosition()
    {
        boat.Position = cur_route!.GetLerpPos(anim_u);
        var way = cur_route.GetLerpPos(anim_u + Ahead) - cur_route.GetLerpPos(anim_u - Ahead);
        // The curve runs from berth to island, so the way home points against it.
        if (!is_leave) way = -way;
        // the sea is seen at a slant, half as deep as wide
        float heading = MathF.Atan2(2 * way.Y, way.X) * (180 / MathF.PI);
        obj_move_eff.Angle = heading;
        // A way of (1, 0.5) gives Atan2(1, 1), a heading of 45 and a yaw of 45; straight to the
        // right is heading 0 and yaw 90.
        Show(is_leave ? meshEmpty : meshFull, 90 - heading);
    }

    /// <summary>In its berth.</summary>
    private void SetShipPosition(bool is_back)
    {
        boat.LocalPosition = default;
        Show(is_back ? meshFull : meshEmpty, is_back ? BackYaw : HomeYaw);
    }

    /// <summary>No boat lies still on the water.</summary>
    private void Show(Mesh mesh, float yaw)
    {
        float time = TimeManager.time + ship_index * 1.7f;
        ship_trans.Mesh = mesh;
        ship_trans.Euler = new(2.5f * MathF.Sin(time * 1.3f), yaw, 4 * MathF.Sin(time * 1.7f));
    }

    /// <summary>Sails the rest of its trip at once, from where it is.</summary>
    private void DOPlayShipAnim(object[] arguments)
    {
        // The event reaches each boat that listens, and its first argument names the one that is
        // meant.
        if (Ship is not { } ship || ship.Id != (int)arguments[0] || !ship.IsAway(Now)) return;
        StopHurrying();
        (anim_u, is_leave) = SeaLeg.Of(ship, Now);
        // Outbound at 0.6 takes 0.4 * 2.5 = 1 second to the island and 2.5 back; homebound at 0.4
        // takes 1 second. The second leg replaces tweener_move, so the boat still counts as
        // hurrying between the two.
        if (is_leave) PlayShipRunAnim(1, (1 - anim_u) * LegSeconds, () => PlayShipRunAnim(0, LegSeconds, StopHurrying));
        else PlayShipRunAnim(0, anim_u * LegSeconds, StopHurrying);
    }

    private void PlayShipRunAnim(float to, float seconds, Action done)
    {
        is_leave = to > 0;
        tweener_move = Tween.To(() => anim_u, at => anim_u = at, to, seconds).OnDone(done);
    }

    private void StopHurrying()
    {
        tweener_move?.Kill();
        tweener_move = null;
    }

    private void ShowHint()
    {
        const float Seconds = 3, From = -15, To = 50;
        // A tap during a running hint starts it over; without this, two sets of tweens would pull
        // at one label.
        Tween.Kill(txt_tips);
        Tween.Kill(txt_tips.Node);
        txt_tips.Node.Active = true;
        txt_tips.Colour = Colour.White.WithAlpha(0);
        txt_tips.Node.LocalPosition = new(0, From, 0);
        Tween.LocalMoveY(txt_tips.Node, To, Seconds).OnDone(() => txt_tips.Node.Active = false);
        // Two loops of 1.5 seconds last as long as the rise of 3.
        Tween.Fade(txt_tips, 1, Seconds / 2).Loops(2, true);
    }
}
