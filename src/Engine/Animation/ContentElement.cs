namespace QuayMeadow.Engine;

/// <summary>Reads the elements inside a component, as strictly as the template loader reads the others.</summary>
internal static class ContentElement
{
    extension(Element element)
    {
        /// <summary>Tells of each attribute that is none of these.</summary>
        public void Allow(Action<Element, string> fail, params ReadOnlySpan<string> names)
        {
            foreach (string name in element.Attributes.Keys)
                if (!names.Contains(name)) fail(element, $"{element.Kind} has no {name}");
        }

        public T Read<T>(string name, T otherwise, Action<Element, string> fail)
        {
            if (element[name] is not { } text) return otherwise;
            if (ValueParser.Parse(text, typeof(T)) is T value) return value;
            fail(element, $"{name}=\"{text}\" is no {typeof(T).Name}");
            return otherwise;
        }
    }
}
