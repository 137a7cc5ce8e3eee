using System.Xml;
using System.Xml.Linq;

namespace QuayMeadow.ContentBuilder;

/// <summary>A mistake in a content file; whoever knows the file tells it.</summary>
internal sealed class ContentException(string message, int line = 0) : Exception(message)
{
    public ContentException(string message, XObject? where) : this(message, (where as IXmlLineInfo)?.LineNumber ?? 0) { }

    public int Line => line;
}
