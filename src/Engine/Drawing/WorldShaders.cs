/*
 * Holds the GLSL for lights, sea and water. The light program sums its lamps in the vertex stage
 * and the card blends between corners, so their spacing decides how smooth a lamp looks. It writes
 * half the brightness, 1 as .5, capped at the larger of _MaxBrightness and _BgBrightness. Radii
 * and intensities lie four to a vec4: lamp 6 reads [1][2], and the arrays end at 20 lamps of each
 * kind. Sea and water keep the shared vertex stage and move with time; the water's surface line
 * lies still while _move is under .001.
 */
namespace QuayMeadow.Engine;

/// <summary>Light and water.</summary>
internal static class WorldShaders
{
    /// <summary>Multiplies what lies below by 0 to 2. The lights are worked out at the corners of the surface, not for each pixel.</summary>
    private static readonly ShaderProgram Light = new("light", ShaderProgram.Head + "void main() { colour = vec4(tint.rgb, 1.); }", Blend.Light)
    {
        Vertex = ShaderProgram.VertexHead + """
            uniform float _BgBrightness; uniform float _MaxBrightness; uniform float _PointLightNum;
            uniform vec4 _PointLightColors[20]; uniform vec4 _PointLightPositions[20];
            uniform vec4 _PointLightRadius[5]; uniform vec4 _PointLightIntensity[5];
            uniform float _FanLightNum; uniform vec4 _FanLightDirections[20];
            uniform vec4 _FanLightColors[20]; uniform vec4 _FanLightPositions[20];
            uniform vec4 _FanLightRadius[5]; uniform vec4 _FanLightIntensity[5];
            void main() {
                place();
                vec2 here = (gl_Position.xy * .5 + .5) * screen;
                vec3 light = vec3(_BgBrightness);
                for (int i = 0; i < int(_PointLightNum); i++) {
                    float away = distance(here, _PointLightPositions[i].xy) / _PointLightRadius[i / 4][i % 4];
                    float near = max(0., 1. - away * away);
                    light += _PointLightColors[i].rgb * _PointLightColors[i].a * _PointLightIntensity[i / 4][i % 4] * near * near;
                }
                for (int i = 0; i < int(_FanLightNum); i++) {
                    vec2 way = here - _FanLightPositions[i].xy;
                    float away = length(way) / _FanLightRadius[i / 4][i % 4];
                    float turned = acos(clamp(dot(way / max(1., length(way)), _FanLightDirections[i].xy), -1., 1.)) / _FanLightDirections[i].z;
                    float side = max(0., 1. - turned * turned);
                    light += _FanLightColors[i].rgb * _FanLightColors[i].a * _FanLightIntensity[i / 4][i % 4] * max(0., 1. - away * away) * side * side;
                }
                tint = vec4(min(light, max(_MaxBrightness, _BgBrightness)) / 2., 1.);
            }
            """,
    };

    /// <summary>Moving bands; the corners carry the waves: red their height, green and blue their shape, alpha how much is seen.</summary>
    private static readonly ShaderProgram Sea = new("sea", ShaderProgram.Head + """
        uniform vec4 _SeaColor;
        void main() {
            float swell = sin(at.x * tint.b * 1.6 + time * .5) * tint.r + sin(at.x * tint.g * 2.9 - time * .3) * tint.r * .6;
            float line = at.y * 1.4 + swell + time * .12;
            float band = smoothstep(.86, 1., sin(line * 3.1) * .5 + .5) * (.6 + .4 * sin(at.x * .7 + line));
            float broad = sin(line * .9 + at.x * .15) * .5 + .5;
            colour = vec4(_SeaColor.rgb * (1. + .07 * broad) + band * .09, _SeaColor.a * tint.a);
        }
        """);

    /// <summary>Filled up to a level, with a surface that moves.</summary>
    private static readonly ShaderProgram Water = new("water", ShaderProgram.Head + """
        uniform float _move; uniform float _niuquliangdu;
        void main() {
            vec2 wave = vec2(sin(effect.w * 18. + time * 2.1), cos(effect.z * 14. + time * 1.7)) * _niuquliangdu * .02;
            float level = _move + sin(effect.z * 12. + time * 2.4) * .008 * step(.001, _move);
            float soft = fwidth(effect.w), depth = level - effect.w;
            vec4 texel = texture(picture, uv + wave);
            float foam = smoothstep(.025, 0., depth) * .35;
            colour = vec4(texel.rgb + foam, texel.a * smoothstep(-soft, soft, depth)) * tint;
        }
        """);

    /// <summary>
    /// Has to stay below the programs it lists: static fields are set from top to bottom, so
    /// further up it would gather nulls, and ShaderProgram.Named would fail on reading their names.
    /// ShaderProgram spreads this list behind its plain program and the picture shaders, and the
    /// first match wins, so a name already used there would hide one from here. A program left out
    /// of the list is not found by its name, and Named answers with the plain one instead of an
    /// error.
    /// </summary>
    public static readonly ShaderProgram[] All = [Light, Sea, Water];
}
