/*
 * Builds a material or a configuration object from the attributes of one parsed element. Both
 * readers skip the same reserved names, report each attribute that they cannot use through the
 * callback, and go on, so one bad value costs only itself.
 */
namespace QuayMeadow.Engine;

/// <summary>Assets that are one element with values: materials, and configuration records, whose class has their name.</summary>
internal static class BundleRecord
{
    /// <summary>
    /// Reserved attributes: never set as values, nor reported as unknown.
    /// </summary>
    private static readonly string[] own = ["name", "bundle", "program"];

    /// <param name="file">For messages.</param>
    /// <param name="text">Such as <c>&lt;material program="highlight" _Multiplier="1.2,1.2,1.2,1"/&gt;</c>.</param>
    /// <param name="fail">Hears of each value that cannot be used.</param>
    public static Material ReadMaterial(string text, string file, Action<Element, string> fail)
    {
        var element = Element.Parse(text, file);
        string program = element["program"] ?? "plain";
        var material = new Material(Path.GetFileNameWithoutExtension(file), program);
        // The name may match the program or the look. Otherwise it is reported, yet the material
        // is still returned.
        if (program != material.Program.Name && program != material.Look.Name) fail(element, $"there is no program {program}");
        foreach (var (name, value) in element.Attributes)
        {
            if (own.Contains(name)) continue;
            // Colours are tried first, so text that reads as both becomes a colour.
            if (Colour.TryParse(value, out var colour)) material.Set(name, colour);
            else if (ValueParser.Numbers(value) is { Length: > 0 } numbers) material.Set(name, numbers);
            else fail(element, $"{name}=\"{value}\" is neither numbers nor a colour");
        }
        return material;
    }

    /// <summary>
    /// The type needs a public constructor without parameters; what that sets stays wherever an
    /// attribute is absent or rejected.
    /// </summary>
    public static object ReadRecord(Type type, string text, string file, Action<Element, string> fail)
    {
        var element = Element.Parse(text, file);
        var record = Activator.CreateInstance(type)!;
        foreach (var (name, value) in element.Attributes)
        {
            if (own.Contains(name)) continue;
            // A member of another kind than Value is reported like a missing one.
            if (TypeModel.Of(type).Find(name) is not { Kind: MemberKind.Value } member) fail(element, $"{type.Name} has no {name}");
            else if (ValueParser.Parse(value, member.Type) is not { } parsed) fail(element, $"{name}=\"{value}\" is no {member.Type.Name}");
            else member.Set(record, parsed);
        }
        return record;
    }
}
