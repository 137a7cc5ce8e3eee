namespace QuayMeadow.Engine;

internal enum Blend { Alpha, Light }

/// <summary>
/// A program of the graphics card, compiled when first drawn. All share the vertex layout. Its values come from
/// materials as single numbers or as vec4; longer lists are arrays of vec4.
/// </summary>
internal sealed record ShaderProgram(string Name, string Fragment, Blend Blend = Blend.Alpha)
{
    public const string Head = """
        #version 330
        in vec2 uv; in vec4 tint; in vec4 effect; in vec2 at;
        uniform sampler2D picture; uniform float time; uniform vec2 pixel;
        out vec4 colour;

        """;

    public const string VertexHead = """
        #version 330
        layout(location = 0) in vec2 position; layout(location = 1) in vec2 texcoord;
        layout(location = 2) in vec4 vertexTint; layout(location = 3) in vec4 vertexEffect;
        uniform vec4 view;    // centre and half size of what the camera sees
        uniform vec2 screen;    // size in pixels
        out vec2 uv; out vec4 tint; out vec4 effect; out vec2 at;
        void place() {
            uv = texcoord; tint = vertexTint; effect = vertexEffect; at = position;
            gl_Position = vec4((position - view.xy) / view.zw, 0., 1.);
        }

        """;

    public static readonly ShaderProgram Plain = new("plain", Head + """
        void main() {
            vec4 texel = texture(picture, uv);
            vec3 rgb = mix(texel.rgb, vec3(1.), effect.y) * tint.rgb;
            colour = vec4(mix(rgb, vec3(dot(rgb, vec3(.299, .587, .114))), effect.x), texel.a * tint.a);
        }
        """);

    private static readonly ShaderProgram[] All = [Plain, .. PictureShaders.All, .. WorldShaders.All];

    public string Vertex { get; init; } = VertexHead + "void main() { place(); }";

    /// <summary>Pixels of the texture that are drawn around the picture as well.</summary>
    public float Rim { get; init; }

    /// <summary>Names of looks that the plain program gives lead to it.</summary>
    public static ShaderProgram Named(string name) => Array.Find(All, it => it.Name == name) ?? Plain;
}
