/*
 * Maps the kind of a node element to the component types that Blueprint adds for it, and tells
 * which kinds turn their whole subtree into UI.
 */
namespace QuayMeadow.Engine;

/// <summary>The lower-case elements of templates, with the components that each brings.</summary>
public static class NodeKinds
{
    /// <summary>
    /// Order counts: Blueprint offers an attribute to the types from left to right and the first
    /// that has it takes it, so a toggle asks HitArea before Toggle.
    /// </summary>
    private static readonly Dictionary<string, Type[]> Kinds = new()
    {
        ["node"] = [],
        ["layout"] = [],
        ["model"] = [],
        ["canvas"] = [typeof(Canvas)],
        ["camera"] = [typeof(Camera)],
        ["sprite"] = [typeof(SpriteRenderer)],
        ["particles"] = [typeof(Particles)],
        ["mesh"] = [typeof(MeshRenderer)],
        ["solid"] = [typeof(Mesh3D)],
        ["line"] = [typeof(LineRenderer)],
        ["image"] = [typeof(Image)],
        ["raw"] = [typeof(RawImage)],
        ["slider"] = [typeof(Slider)],
        ["toggle"] = [typeof(HitArea), typeof(Toggle)],
        ["scroll"] = [typeof(HitArea), typeof(ScrollView)],
        ["input"] = [typeof(HitArea), typeof(InputField)],
        ["dropdown"] = [typeof(HitArea), typeof(Dropdown)],
        ["row"] = [typeof(Row)],
        ["column"] = [typeof(Column)],
        ["grid"] = [typeof(Grid)],
        ["text"] = [typeof(Label)],
    };

    /// <summary>Kinds below which everything is UI.</summary>
    internal static bool StartsUi(string kind) => kind is "layout" or "canvas";

    /// <summary>
    /// An empty array means a known kind without components; null means an unknown one, which
    /// Blueprint reports and skips with its children.
    /// </summary>
    internal static Type[]? Components(string kind) => Kinds.GetValueOrDefault(kind);
}
