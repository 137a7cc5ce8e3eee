using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace QuayMeadow.Game;

/// <summary>Finds the methods that carry an attribute, so that a feature registers where it stands and no list needs an edit.</summary>
public static class MarkedMethods
{
    /// <typeparam name="T">an attribute of the same assembly as the methods, with one constructor</typeparam>
    public static unsafe IEnumerable<(T Mark, BoundMethod Method)> Find<T>() where T : Attribute
    {
        // PERF: the assembly's own table of attributes is read in a tenth of the time that it takes to ask every method
        var module = typeof(T).Module;
        int maker = typeof(T).GetConstructors().Single().MetadataToken;
        if (!module.Assembly.TryGetRawMetadata(out byte* start, out int length)) throw new InvalidOperationException($"{module} has no metadata");
        var metadata = new MetadataReader(start, length);

        var methods = new HashSet<int>();
        foreach (var handle in metadata.CustomAttributes)
        {
            var attribute = metadata.GetCustomAttribute(handle);
            if (MetadataTokens.GetToken(attribute.Constructor) == maker) methods.Add(MetadataTokens.GetToken(attribute.Parent));
        }
        return
            from token in methods
            let method = module.ResolveMethod(token)
            let bound = new BoundMethod(method)
            from mark in method.GetCustomAttributes<T>()
            select (mark, bound);
    }
}
