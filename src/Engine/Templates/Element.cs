using System.Xml;

namespace QuayMeadow.Engine;

/// <summary>An element of a template file, with its line for messages.</summary>
public sealed class Element
{
    public required string Kind { get; init; }
    public required int Line { get; init; }
    public required string File { get; init; }
    /// <summary>Copies share them: who wants others in one of them gives it a dictionary of its own.</summary>
    public Dictionary<string, string> Attributes { get; set; } = [];
    public List<Element> Children { get; init; } = [];

    /// <summary>A capitalised element, or one with an underscore, is a component of the node it stands in.</summary>
    public bool IsComponent => Kind.Any(static it => char.IsUpper(it) || it == '_');
    public string Name => Attributes.GetValueOrDefault("name", Kind);
    public string? this[string attribute] => Attributes.GetValueOrDefault(attribute);

    public override string ToString() => $"{File}:{Line}";

    /// <exception cref="XmlException">The text is no XML.</exception>
    public static Element Parse(string text, string file)
    {
        using var reader = XmlReader.Create(new StringReader(text), new XmlReaderSettings
        {
            IgnoreComments = true, IgnoreWhitespace = true, IgnoreProcessingInstructions = true, DtdProcessing = DtdProcessing.Prohibit,
        });
        var position = (IXmlLineInfo)reader;
        var open = new Stack<Element>();
        while (reader.Read())
        {
            if (reader.NodeType == XmlNodeType.EndElement)
            {
                var closed = open.Pop();
                if (open.Count == 0) return closed;
            }
            if (reader.NodeType != XmlNodeType.Element) continue;
            var element = new Element { Kind = reader.Name, Line = position.LineNumber, File = file };
            bool empty = reader.IsEmptyElement;
            while (reader.MoveToNextAttribute()) element.Attributes[reader.Name] = reader.Value;
            if (open.TryPeek(out var above)) above.Children.Add(element);
            if (!empty) open.Push(element);
            else if (open.Count == 0) return element;
        }
        throw new XmlException("the file has no element");
    }

    /// <summary>A copy whose children and attributes can be replaced.</summary>
    public Element Copy() => new() { Kind = Kind, Line = Line, File = File, Attributes = Attributes, Children = Children.ConvertAll(static it => it.Copy()) };
}
