using System.Reflection;

namespace QuayMeadow.Game;

/// <summary>A method that is found by its attribute. Its manager is looked up at each call: after a restart it is another one.</summary>
public sealed class BoundMethod
{
    private readonly MethodInvoker method;
    private readonly PropertyInfo? instance;
    private readonly Type[] parameters;

    public BoundMethod(MethodBase method)
    {
        this.method = MethodInvoker.Create(method);
        parameters = Array.ConvertAll(method.GetParameters(), static it => it.ParameterType);
        Name = $"{method.DeclaringType!.Name}.{method.Name}";
        if (method.IsStatic) return;
        instance = method.DeclaringType.GetProperty("Instance", BindingFlags.Static | BindingFlags.Public | BindingFlags.FlattenHierarchy)
            ?? throw new InvalidOperationException($"{Name} can only be called through a static Instance");
    }

    public string Name { get; }

    /// <summary>What the method takes; null when it takes nothing.</summary>
    public Type? Takes => parameters.FirstOrDefault();

    /// <summary>A method takes as many of the arguments as it cares for.</summary>
    public object? Call(params ReadOnlySpan<object?> arguments) =>
        method.Invoke(instance?.GetValue(null), [.. arguments[..parameters.Length]]);

    public override string ToString() => Name;
}
