using System.Collections;

namespace QuayMeadow.Game;

/// <summary>A mirror on its foot: a tap turns it by a quarter.</summary>
public sealed class LaserColumnBehaviour
{
    private const float INDICATOR_LIGHT_ANIM_DURATION = 0.6f, Quarter = 90;
    private const string Turning = "rotate";

    private readonly LaserGameObject piece;
    private readonly Animator? animator;
    private readonly Mesh3D? glass;

    // of both sides that the player sees: the one ahead and the one to the left of the picture
    private readonly SideLights front, side;
    private bool isSpinning;

    public LaserColumnBehaviour(LaserGameObject piece, Animator? animator)
    {
        (this.piece, this.animator) = (piece, animator);
        glass = piece.Node.InChildren<Mesh3D>();
        (front, side) = (new(piece.Node, "f"), new(piece.Node, "r"));
        Face(AngleOf(piece.direct));
        ShowLights();
    }

    /// <summary>Blue where it takes light, red where it does not. As long as light reaches it they pulse.</summary>
    public void ShowLights()
    {
        front.Show(Takes(LaserDirect.Forward), piece.isActive, isSpinning);
        side.Show(Takes(LaserDirect.Right), piece.isActive, isSpinning);
    }

    public void ClickColumn()
    {
        if (isSpinning || LaserDataManager.Instance.isRequesting) return;
        float before = AngleOf(piece.direct);
        LaserDataManager.Instance.RequestSpin(piece.Data, () =>
        {
            if (!piece.Destroyed) piece.StartRoutine(Spin(before));
        });
    }

    private IEnumerator Spin(float from)
    {
        isSpinning = true;
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.mirror_turn);
        animator?.SetTrigger("spin");
        LaserDataManager.Instance.Cut(piece);
        ShowLights();
        while (animator?.State is { Name: Turning, Time: < 1 } state)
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

    private bool Takes(LaserDirect light) => LaserBeam.Reflect(piece.direct, light) != LaserDirect.None;

    private void Face(float angle) => glass?.Euler = new(0, angle, 0);

    /// <summary>Halfway between the two ways that it joins.</summary>
    private static float AngleOf(LaserDirect direct) => direct switch
    {
        LaserDirect.Forward => Quarter,
        LaserDirect.Right => 2 * Quarter,
        LaserDirect.Back => 3 * Quarter,
        _ => 0,
    };

    /// <summary>The little lights on one side of the foot.</summary>
    private sealed class SideLights(Node model, string name)
    {
        private readonly SpriteRenderer? red = Find(model, $"ignore_red_{name}"), red_reached = Find(model, $"add_ignore_red_{name}"), blue_reached = Find(model, $"add_ignore_blue_{name}");

        public void Show(bool takes, bool reached, bool turns)
        {
            Light(red, !takes && !turns, pulses: false);
            Light(red_reached, !takes && reached && !turns, pulses: true);
            Light(blue_reached, takes && reached && !turns, pulses: true);
        }

        private static void Light(SpriteRenderer? light, bool on, bool pulses)
        {
            if (light == null) return;
            Tween.Kill(light);
            light.Colour = light.Colour.WithAlpha(0);
            if (!on) return;
            var fade = Tween.Fade(light, 1, INDICATOR_LIGHT_ANIM_DURATION);
            if (pulses) fade.Loops(-1, backAndForth: true);
        }

        private static SpriteRenderer? Find(Node model, string name) => model.Find(name)?.Get<SpriteRenderer>();
    }
}
