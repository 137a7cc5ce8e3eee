namespace QuayMeadow.Server;

/// <summary>
/// The method that answers an action. It takes the <see cref="Call"/> and, by their names, the fields of the form.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
internal sealed class ServerActionAttribute(string name) : Attribute
{
    public string Name => name;

    /// <summary>Anybody may send it: there is no player behind it yet.</summary>
    public bool BeforeLogin { get; init; }
}
