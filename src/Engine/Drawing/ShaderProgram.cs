namespace QuayMeadow.Engine;

internal enum Blend { Alpha, Light }

/// <summary>A program of the graphics card. All share the vertex layout and are compiled when first drawn.</summary>
internal sealed record ShaderProgram(string Name, string Fragment, Blend Blend = Blend.Alpha)
{
    private const string Head = """
        #version 330
        in vec2 uv; in vec4 tint; in vec4 effect; in vec2 at;
        uniform sampler2D picture; uniform float time; uniform vec2 pixel;
        out vec4 colour;
        const vec3 luminance = vec3(.299, .587, .114);

        """;

    public const string Vertex = """
        #version 330
        layout(location = 0) in vec2 position; layout(location = 1) in vec2 texcoord;
        layout(location = 2) in vec4 vertexTint; layout(location = 3) in vec4 vertexEffect;
        uniform vec4 view;    // centre and half size of what the camera sees
        out vec2 uv; out vec4 tint; out vec4 effect; out vec2 at;
        void main() {
            uv = texcoord; tint = vertexTint; effect = vertexEffect; at = position;
            gl_Position = vec4((position - view.xy) / view.zw, 0., 1.);
        }
        """;

    public static readonly ShaderProgram Plain = new("plain", Head + """
        void main() {
            vec4 texel = texture(picture, uv);
            vec3 rgb = mix(texel.rgb, vec3(1.), effect.y) * tint.rgb;
            colour = vec4(mix(rgb, vec3(dot(rgb, luminance)), effect.x), texel.a * tint.a);
        }
        """);

    /// <summary>Brighter picture with a glowing rim of three pixels.</summary>
    private static readonly ShaderProgram Highlight = new("highlight", Head + """
        uniform vec4 _GlowColor; uniform vec4 _Dimension; uniform vec4 _Multiplier;
        void main() {
            vec4 texel = texture(picture, uv);
            vec2 reach = 3. * pixel;
            float rim = texel.a;
            for (int i = 0; i < 8; i++) {
                float turn = float(i) * .7853982;
                rim = max(rim, texture(picture, uv + reach * vec2(cos(turn), sin(turn))).a);
            }
            vec3 inner = texel.rgb * _Multiplier.rgb + _GlowColor.rgb * _GlowColor.a;
            float edge = rim - texel.a;
            colour = vec4(mix(inner, _GlowColor.rgb, edge), max(texel.a, edge * _GlowColor.a)) * tint;
        }
        """);

    /// <summary>A light band that crosses the picture, again every two seconds.</summary>
    private static readonly ShaderProgram Flash = new("flash", Head + """
        uniform float _Width; uniform float _FlashTime; uniform float _StartTime;
        void main() {
            vec4 texel = texture(picture, uv) * tint;
            float passed = mod(max(time - _StartTime, 0.), 2.) / max(_FlashTime, .001);
            float centre = mix(-_Width, 1. + _Width, passed);
            float across = effect.z * .8 + effect.w * .2;
            float band = step(_StartTime, time) * smoothstep(_Width, 0., abs(across - centre));
            colour = vec4(texel.rgb + band * .55, texel.a);
        }
        """);

    /// <summary>Darkness around a hole that stays round.</summary>
    private static readonly ShaderProgram Spotlight = new("spotlight", Head + """
        uniform vec2 _Center; uniform float _Radius; uniform float _Alpha;
        void main() {
            vec2 size = vec2(length(dFdx(effect.zw)), length(dFdy(effect.zw)));
            float aspect = size.y / max(size.x, 1e-6);
            vec2 away = (effect.zw - _Center) * vec2(aspect, 1.);
            float rim = fwidth(away.y) * 1.5;
            colour = vec4(0., 0., 0., _Alpha * tint.a * smoothstep(_Radius - rim, _Radius + rim, length(away)));
        }
        """);

    /// <summary>Multiplies what lies below by 0 to 2; the lights are worked out per vertex.</summary>
    private static readonly ShaderProgram LightMask = new("light", Head + """
        void main() { colour = vec4(tint.rgb, 1.); }
        """, Blend.Light);

    private static readonly ShaderProgram[] All = [Plain, Highlight, Flash, Spotlight, LightMask];

    /// <summary>Names of looks that the plain program gives lead to it.</summary>
    public static ShaderProgram Named(string name) => Array.Find(All, it => it.Name == name) ?? Plain;
}
