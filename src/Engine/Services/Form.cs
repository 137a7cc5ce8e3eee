namespace QuayMeadow.Engine;

/// <summary>The fields of a form post, sent in the order in which they were added. A name may come more than once.</summary>
public sealed class Form : List<KeyValuePair<string, string>>
{
    public void Add(string name, string? value) => Add(new(name, value ?? ""));

    public void Add(string name, long value) => Add(new(name, value.ToString()));
}
