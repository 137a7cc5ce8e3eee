/*
 * Builds the programs for materials that need more than the shared plain one. Each joins
 * ShaderProgram.Head to its own main; Highlight and Blur go through Frame, whose function finds
 * the picture's rectangle, so that they can mask or clamp to it on a shared texture. Painter
 * supplies the inputs: it writes each quad's place into the two upper effect bytes, and for a
 * program with a Rim it widens a quad that stands alone and sets the lowest byte to 0xff.
 * Highlight reads that byte to shrink the rectangle back to the picture, so its reach and its Rim
 * have to stay equal.
 */
namespace QuayMeadow.Engine;

/// <summary>What can be done to a single picture. <c>effect.zw</c> is the place in the whole picture, from 0,0 to 1,1.</summary>
internal static class PictureShaders
{
    /// <summary>Keeps to the picture's own rectangle on its texture, which is told by how both run across the screen.</summary>
    private const string Frame = ShaderProgram.Head + """
        void frame(out vec2 low, out vec2 high) {
            vec2 place = effect.zw, right = vec2(dFdx(place.x), dFdy(place.x)), top = vec2(dFdx(place.y), dFdy(place.y));
            vec2 size = vec2(dot(vec2(dFdx(uv.x), dFdy(uv.x)), right) / dot(right, right), dot(vec2(dFdx(uv.y), dFdy(uv.y)), top) / dot(top, top));
            vec2 start = uv - place * size;
            low = min(start, start + size);
            high = max(start, start + size);
        }

        """;

    /// <summary>Brighter, with a glowing rim of three pixels.</summary>
    private static readonly ShaderProgram Highlight = new("highlight", Frame + """
        uniform vec4 _GlowColor; uniform vec4 _Multiplier;
        const float reach = 3.;
        float alpha(vec2 place, vec2 low, vec2 high) {
            vec2 inside = step(low, place) * step(place, high);
            // smaller copies of the texture would bring in the neighbours
            return textureLod(picture, place, 0.).a * inside.x * inside.y;
        }
        void main() {
            vec2 low, high;
            frame(low, high);
            // as a rule the quad is wider than the picture by as much
            low += effect.x * reach * pixel;
            high -= effect.x * reach * pixel;
            vec2 inside = step(low, uv) * step(uv, high);
            vec4 texel = texture(picture, uv) * vec4(1., 1., 1., inside.x * inside.y);
            float near = texel.a;
            for (int i = 0; i < 12; i++) {
                float turn = float(i) * .5235988;
                near = max(near, alpha(uv + reach * pixel * vec2(cos(turn), sin(turn)), low, high));
            }
            float rim = (near - texel.a) * _GlowColor.a, all = texel.a + rim;
            // full strength is for the rim alone: the picture must stay readable
            vec3 inner = texel.rgb * _Multiplier.rgb + _GlowColor.rgb * _GlowColor.a * .3;
            colour = vec4(mix(inner, _GlowColor.rgb, rim / max(all, .001)), all) * tint;
        }
        """) { Rim = 3 };

    /// <summary>A light band that crosses the picture, again every two seconds.</summary>
    private static readonly ShaderProgram Flash = new("flash", ShaderProgram.Head + """
        uniform float _Width; uniform float _FlashTime; uniform float _StartTime;
        void main() {
            vec4 texel = texture(picture, uv) * tint;
            float passed = mod(max(time - _StartTime, 0.), 2.) / max(_FlashTime, .001);
            float across = effect.z * .8 + effect.w * .2, away = abs(across - mix(-_Width, 1. + _Width, passed));
            float band = step(_StartTime, time) * (1. - smoothstep(0., _Width, away));
            colour = vec4(texel.rgb + band * .55, texel.a);
        }
        """);

    /// <summary>Darkness around a hole that stays round; its radius is a share of the height.</summary>
    private static readonly ShaderProgram Spotlight = new("spotlight", ShaderProgram.Head + """
        uniform vec4 _Center; uniform float _Radius; uniform float _Alpha;
        void main() {
            float aspect = length(vec2(dFdx(effect.w), dFdy(effect.w))) / max(length(vec2(dFdx(effect.z), dFdy(effect.z))), 1e-6);
            vec2 away = (effect.zw - _Center.xy) * vec2(aspect, 1.);
            float hole = 1. - smoothstep(_Radius * .94, _Radius, length(away));
            colour = vec4(0., 0., 0., _Alpha * tint.a * (1. - hole));
        }
        """);

    /// <summary>Softened over some pixels.</summary>
    private static readonly ShaderProgram Blur = new("blur", Frame + """
        uniform float _Size;
        void main() {
            vec4 sum = vec4(0.);
            float weights = 0.;
            vec2 low, high;
            frame(low, high);
            for (int i = 0; i < 32; i++) {
                // a spiral that covers the disc evenly
                float reach = sqrt((float(i) + .5) / 32.), turn = float(i) * 2.3999632, weight = exp(-2. * reach * reach);
                vec4 texel = texture(picture, clamp(uv + _Size * pixel * reach * vec2(cos(turn), sin(turn)), low, high));
                sum += vec4(texel.rgb * texel.a, texel.a) * weight;
                weights += weight;
            }
            colour = vec4(sum.rgb / max(sum.a, .001), sum.a / weights) * tint;
        }
        """);

    /// <summary>A line drawing with the painted texture under it, whose hard edges run softly.</summary>
    private static readonly ShaderProgram Paint = new("paint", ShaderProgram.Head + """
        uniform sampler2D _PaintTex;
        void main() {
            vec2 away = .9 / vec2(textureSize(_PaintTex, 0)), aside = vec2(away.x, -away.y);
            vec4 line = texture(picture, uv), paint = (texture(_PaintTex, effect.zw + away) + texture(_PaintTex, effect.zw - away)
                + texture(_PaintTex, effect.zw + aside) + texture(_PaintTex, effect.zw - aside)) / 4.;
            float under = paint.a * (1. - line.a), alpha = line.a + under;
            colour = vec4((line.rgb * line.a + paint.rgb * under) / max(alpha, .001), alpha) * tint;
        }
        """);

    /// <summary>The triangle of one hue: white at its upper left, full at its upper right, black below.</summary>
    private static readonly ShaderProgram Hue = new("hue", ShaderProgram.Head + """
        uniform float _Hue;
        void main() {
            float bright = (effect.w - .1339746) / .8660254, side = bright / 2.;
            float full = (effect.z - .5 + side) / max(bright, .001);
            vec3 hue = clamp(abs(mod(_Hue / 60. + vec3(0., 4., 2.), 6.) - 3.) - 1., 0., 1.);
            float edge = min(min(side - abs(effect.z - .5), bright), 1. - bright), soft = fwidth(effect.z);
            colour = vec4(mix(vec3(1.), hue, clamp(full, 0., 1.)) * clamp(bright, 0., 1.), smoothstep(-soft, soft, edge)) * tint;
        }
        """);

    /// <summary>
    /// Has to stay below the programs: static fields are set in the order they are written, so
    /// higher up it would hold nulls. In Frame, uv 0.3 at place 0.25 with size 0.2 gives a start of
    /// 0.3 - 0.25 * 0.2 = 0.25 and an end of 0.45; mirrored pictures have a negative size, hence
    /// min and max. In Flash, _Width 0.2 and _FlashTime 0.5 move the band's centre from -0.2 to 1.2
    /// in half a second, and it stays outside for the other 1.5. In Spotlight, a picture of 200 by
    /// 100 pixels has aspect 2, which keeps the hole round.
    /// </summary>
    public static readonly ShaderProgram[] All = [Highlight, Flash, Spotlight, Blur, Paint, Hue];
}
