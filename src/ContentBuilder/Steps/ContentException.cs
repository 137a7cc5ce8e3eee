using System.Xml;
using System.Xml.Linq;

namespace QuayMeadow.ContentBuilder;

/// <summary>A mistake in a content file; whoever knows the file tells it.</summary>
internal sealed class ContentException(string message, XObject? where = null) : Exception(message)
{
    public int Line { get; } = (where as IXmlLineInfo)?.LineNumber ?? 0;
}
