namespace QuayMeadow.Shared;

/// <summary>What runs in a method's place. It gets the arguments, the object first for an instance method, leaves the
/// values of ref and out parameters in them, and returns the method's result.</summary>
public delegate object? PatchBody(object?[] arguments);

/// <summary>A replacement that sits in a method's slot. Woven methods ask it whether it stands in for them.</summary>
[Unpatchable]
public sealed class Patch(PatchBody body)
{
    /// <summary>PERF: whether any generic class has a patch. Its slots take ten times as long to look at as this.</summary>
    public static bool InGenericClass;

    // The server runs the same rules in the same process, on threads of its own: no patch may reach it.
    private readonly int thread = Environment.CurrentManagedThreadId;
    private bool steppedAside;

    /// <summary>Woven code calls this once it has seen a filled slot. The slot may be emptied meanwhile by its own thread.</summary>
    public static bool Applies(Patch? patch)
    {
        if (patch == null || patch.thread != Environment.CurrentManagedThreadId)
        {
            return false;
        }
        var applies = !patch.steppedAside;
        patch.steppedAside = false;
        return applies;
    }

    public static object? Run(Patch patch, object?[] arguments) => patch.Body(arguments);

    /// <summary>A patch that leaves a value out gives the type's default.</summary>
    public static T? Value<T>(object? value) => value == null ? default : (T)value;

    internal PatchBody Body { get; } = body;

    /// <summary>Runs the call with the patch out of the way of the method's next start, and only of that one.</summary>
    internal object? StepAside(Func<object?> call)
    {
        steppedAside = true;
        try
        {
            return call();
        }
        finally
        {
            steppedAside = false;
        }
    }
}

/// <summary>Patches neither replace the methods of such a class nor touch it: it belongs to the patch layer, or it opens files or
/// starts programs, which is closed to downloaded code.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class UnpatchableAttribute : Attribute;
