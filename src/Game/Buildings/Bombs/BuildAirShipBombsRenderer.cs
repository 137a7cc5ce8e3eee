using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The bombs that hang below the airship, and what is seen when one hits the ground. It lies on the ground below.</summary>
public sealed class BuildAirShipBombsRenderer : Component
{
    private const float UnwindSeconds = 0.6f, FallSeconds = 0.55f, BangSeconds = 2;

    /// <summary>Turns that a falling bomb makes, in degrees.</summary>
    private const float Tumble = 200;

    public Node bomb_obj, bomb_obj2, bomb_effect_obj;

    private Node? hanging;

    /// <summary>From the airship's own point to the middle below it.</summary>
    public Vector2 Place => new(Node.LocalPosition.X, Node.LocalPosition.Y);

    public void Hang(bool is_last, float height)
    {
        hanging = is_last ? bomb_obj2 : bomb_obj;
        hanging.Active = true;
        hanging.Angle = 0;
        hanging.LocalPosition = new(0, height, 0);
        hanging.Scale = new(1, 0);
        Tween.ScaleY(hanging, 1, UnwindSeconds).Ease(Ease.OutBack);
    }

    public IEnumerator LetFall()
    {
        Tween.Turn(hanging!, Tumble, FallSeconds).Ease(Ease.InQuad);
        yield return Tween.LocalMoveY(hanging!, 0, FallSeconds).Ease(Ease.InQuad);
        hanging!.Active = false;
    }

    public IEnumerator Explode()
    {
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.bomb_explode);
        bomb_effect_obj.Active = true;
        yield return Wait.Seconds(BangSeconds);
        bomb_effect_obj.Active = false;
    }

    protected override void OnEnable() => bomb_obj.Active = bomb_obj2.Active = bomb_effect_obj.Active = false;
}
