using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>How the airship flies, lands and drops its bombs. It lies on the model; the building's own node is what moves.</summary>
public sealed class BuildAirShipBombRenderer : Component
{
    /// <summary>Above all that stands.</summary>
    public const int Order = 29000;

    public const float RISE_HEIGHT = 5;

    private const float APPEAR_SPEED = 10, GOTO_BOMB_SPEED = 5, FLY_AWAY_SPEED = 15;
    /// <summary>Above its own point: ropes are tied there.</summary>
    private const float Keel = 0.5f;
    private const float RiseSeconds = 3, LandSeconds = 1, FadeSeconds = 1;

    /// <summary>What is left of the shadow while it is high up.</summary>
    private const float HighShadow = 0.55f;

    /// <summary>Cells from which it comes and to which it goes: beyond the edge.</summary>
    private const int Horizon = 50, Beyond = 10;

    private static readonly List<SpriteRenderer> pictures = [];

    public Animator airship_animator;
    /// <summary>All of it but its shadow.</summary>
    public Node airship_root_obj;
    public Node shadow;
    public BuildAirShipBombsRenderer sling;

    private Vector2 shadow_size;

    private Node Ship => Node.Parent!;

    public IEnumerator Arrive()
    {
        var end = Ship.Position;
        Ship.Position = new(MapManager.Instance.Logic2WorldPos(0, -Horizon), 0);
        SetHeight(RISE_HEIGHT);
        yield return FlyTo(new(end.X, end.Y), APPEAR_SPEED, Ease.OutQuad);
        yield return Lift(0);
        SetFlying(false);
        MapEffect.Play("place_building", "place_building", sling.Node.Position);
        yield return Wait.Seconds(LandSeconds);
    }

    public IEnumerator Rise()
    {
        SetFlying(true);
        yield return Lift(RISE_HEIGHT);
    }

    /// <summary>Until its middle is above a point of the ground.</summary>
    public IEnumerator FlyOver(Vector2 ground) => FlyTo(ground - sling.Place, GOTO_BOMB_SPEED, Ease.InOutSine);

    /// <summary>Lets a bomb down on its rope.</summary>
    public void Hang(bool is_last) => sling.Hang(is_last, RISE_HEIGHT + Keel);

    public IEnumerator LetFall() => sling.LetFall();
    public IEnumerator Explode() => sling.Explode();

    public IEnumerator Leave()
    {
        SetFlying(true);
        var map = MapManager.Instance;
        if (airship_root_obj.LocalPosition.Y == 0) yield return Lift(RISE_HEIGHT);
        StartRoutine(FadeAtTheEnd(Vector2.Distance(new(Ship.Position.X, Ship.Position.Y), Away) / FLY_AWAY_SPEED));
        yield return FlyTo(Away, FLY_AWAY_SPEED, Ease.InCubic);
    }

    protected override void OnCreate() => shadow_size = shadow.Scale;

    // it comes from the pool as the last one left it
    protected override void OnEnable()
    {
        SetHeight(0);
        airship_root_obj.Scale = Vector2.One;
    }

    private static Vector2 Away => MapManager.Instance.Logic2WorldPos(MapManager.Instance.GetMapWidth() + Beyond, MapManager.Instance.GetMapHeight());

    private IEnumerator FlyTo(Vector2 end, float speed, Ease ease)
    {
        SetFlying(true);
        var way = end - new Vector2(Ship.Position.X, Ship.Position.Y);
        // nose first
        if (way.X != 0) airship_root_obj.Scale = new(MathF.Sign(way.X), 1);
        yield return Tween.Move(Ship, end, way.Length() / speed).Ease(ease);
    }

    private void SetHeight(float height)
    {
        airship_root_obj.LocalPosition = airship_root_obj.LocalPosition with { Y = height };
        ShrinkShadow();
    }

    private Tween Lift(float height) =>
        Tween.LocalMoveY(airship_root_obj, height, RiseSeconds).Ease(Ease.InOutSine).OnStep(ShrinkShadow);

    private void ShrinkShadow() => shadow.Scale = shadow_size * float.Lerp(1, HighShadow, airship_root_obj.LocalPosition.Y / RISE_HEIGHT);

    private void SetFlying(bool flying)
    {
        airship_animator.SetBool("flying", flying);
        airship_animator.SetBool("landing", !flying);
    }

    private IEnumerator FadeAtTheEnd(float flight)
    {
        yield return Wait.Seconds(flight - FadeSeconds);
        pictures.Clear();
        Node.InChildren(pictures);
        foreach (var picture in pictures) Tween.Fade(picture, 0, FadeSeconds);
    }
}
