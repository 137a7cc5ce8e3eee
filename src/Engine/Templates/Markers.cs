namespace QuayMeadow.Engine;

/// <summary>A public field that holds state: layouts do not fill it and clones do not copy it.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class UnboundAttribute : Attribute;

/// <summary>A group of bound fields: the node of the field's name is the scope of its own fields.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class RecordAttribute : Attribute;

/// <summary>The name of a member in layout files, where it differs.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class InLayoutAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>A component whose element has children that are no nodes. They are read once for a template and shared by all that it builds.</summary>
public interface IHasContent
{
    /// <summary>Reads the children; what it returns is handed to every instance.</summary>
    object ReadContent(Element element, Action<Element, string> fail);
    void UseContent(object content);
}

/// <summary>Content that names nodes below its component, so that a slip shows when the template is checked.</summary>
internal interface INamesNodes
{
    IEnumerable<string> Nodes { get; }
}
