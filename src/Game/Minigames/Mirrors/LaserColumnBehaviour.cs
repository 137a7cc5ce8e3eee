using System.Collections;

namespace QuayMeadow.Game;

/// <summary>A mirror on its foot: a tap turns it by a quarter.</summary>
public sealed class LaserColumnBehaviour : Component
{
    private const float INDICATOR_LIGHT_ANIM_DURATION = 0.6f, Quarter = 90;
    private const string Turning = "rotate";

    public Animator animator;
    public Mesh3D glass;

    // on both sides of the foot that the player sees: where light that goes ahead comes in, and light that goes right
    public SpriteRenderer red_normal_light_f, red_light_f, blue_light_f, red_normal_light_r, red_light_r, blue_light_r;

    private LaserGameObject piece = null!;
    private bool isSpinning;

    public void SetPiece(LaserGameObject mirror)
    {
        (piece, isSpinning) = (mirror, false);
        Face(AngleOf(piece.direct));
        ShowLights();
    }

    /// <summary>Red where it turns its back to the light. While light reaches it they pulse, and the other side is blue.</summary>
    public void ShowLights()
    {
        Show(LaserDirect.Forward, red_normal_light_f, red_light_f, blue_light_f);
        Show(LaserDirect.Right, red_normal_light_r, red_light_r, blue_light_r);
    }

    public void ClickColumn()
    {
        if (isSpinning || LaserDataManager.Instance.isRequesting) return;
        float before = AngleOf(piece.direct);
        LaserDataManager.Instance.RequestSpin(piece.Data, () =>
        {
            if (!piece.Destroyed) StartRoutine(Spin(before));
        });
    }

    private IEnumerator Spin(float from)
    {
        isSpinning = true;
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.mirror_turn);
        animator.SetTrigger("spin");
        LaserDataManager.Instance.ClearEffectFromNode(piece);
        ShowLights();
        while (animator.State is { Name: Turning, Time: < 1 } state)
        {
            Face(from + Quarter * state.Time * state.Time * (3 - 2 * state.Time));
            yield return null;
        }
        // the light bends as the mirror stops, not a frame later
        Face(AngleOf(piece.direct));
        isSpinning = false;
        LaserDataManager.Instance.UpdateLaser();
        ShowLights();
    }

    private void Show(LaserDirect light, SpriteRenderer closed, SpriteRenderer closed_reached, SpriteRenderer open_reached)
    {
        bool takes = LaserBeam.Reflect(piece.direct, light) != LaserDirect.None, reached = piece.isActive && !isSpinning;
        Light(closed, !takes && !isSpinning, pulses: false);
        Light(closed_reached, !takes && reached, pulses: true);
        Light(open_reached, takes && reached, pulses: true);
    }

    private static void Light(SpriteRenderer light, bool on, bool pulses)
    {
        Tween.Kill(light);
        light.Colour = light.Colour.WithAlpha(0);
        if (!on) return;
        var fade = Tween.Fade(light, 1, INDICATOR_LIGHT_ANIM_DURATION);
        if (pulses) fade.Loops(-1, backAndForth: true);
    }

    private void Face(float angle) => glass.Euler = new(0, angle, 0);

    /// <summary>Halfway between the two ways that it joins.</summary>
    private static float AngleOf(LaserDirect direct) => direct switch
    {
        LaserDirect.Forward => Quarter,
        LaserDirect.Right => 2 * Quarter,
        LaserDirect.Back => 3 * Quarter,
        _ => 0,
    };
}
