/*
 * Builds the base_ method for an override. For first checks that there is a base version with a
 * body, which BaseVersion finds by climbing the class chain, then emits a body that passes its
 * arguments on through the call target made by Reference. The result is returned without being
 * added to the class, so the caller has to do that.
 */
using Mono.Cecil;
using Mono.Cecil.Cil;

namespace QuayMeadow.PatchWeaver;

/// <summary>Beside an override of <c>OnShow</c> stands <c>base_OnShow</c>, which only calls the base version: the one way for a
/// patch of the override to get there.</summary>
internal static class BaseCall
{
    public static MethodDefinition? For(MethodDefinition method)
    {
        // A new slot starts its own virtual chain and so overrides nothing, and an abstract base
        // version has no body to call.
        if (!method.IsVirtual || method.IsNewSlot || method.HasGenericParameters || method.DeclaringType.IsValueType
            || BaseVersion(method) is not { IsAbstract: false } version)
        {
            return null;
        }
        var module = method.Module;
        var call = new MethodDefinition("base_" + method.Name, MethodAttributes.Private | MethodAttributes.HideBySig, method.ReturnType);
        var il = call.Body.GetILProcessor();
        il.Emit(OpCodes.Ldarg_0);
        foreach (var parameter in method.Parameters)
        {
            var passed = new ParameterDefinition(parameter.Name, parameter.Attributes, parameter.ParameterType);
            call.Parameters.Add(passed);
            il.Emit(OpCodes.Ldarg, passed);
        }
        // Call, not Callvirt: a virtual call would land in the override again and never reach the
        // base version.
        il.Emit(OpCodes.Call, Reference(version, method));
        il.Emit(OpCodes.Ret);
        return call;
    }

    private static MethodReference Reference(MethodDefinition version, MethodDefinition method)
    {
        // through the base type as the class names it, for that may be generic
        var module = method.Module;
        // Void only fills the place until the next line, because importing a return type such as T
        // needs the finished reference as its generic context.
        var reference = new MethodReference(version.Name, module.TypeSystem.Void, method.DeclaringType.BaseType) { HasThis = true };
        reference.ReturnType = module.ImportReference(version.ReturnType, reference);
        foreach (var parameter in version.Parameters)
        {
            reference.Parameters.Add(new ParameterDefinition(module.ImportReference(parameter.ParameterType, reference)));
        }
        return reference;
    }

    private static MethodDefinition? BaseVersion(MethodDefinition method)
    {
        // Climbs from the direct base, so the nearest version wins, as it does for base calls in
        // C#.
        for (var type = method.DeclaringType.BaseType?.Resolve(); type != null; type = type.BaseType?.Resolve())
        {
            if (type.Methods.FirstOrDefault(one => one.IsVirtual && one.Name == method.Name && SameParameters(one, method)) is { } version)
            {
                return version;
            }
        }
        return null;
    }

    /// <summary>
    /// A base parameter that contains a generic parameter matches anything: Show(T) in the base is
    /// accepted for Show(int), whose type names would differ.
    /// </summary>
    private static bool SameParameters(MethodDefinition version, MethodDefinition method) =>
        version.Parameters.Count == method.Parameters.Count
        && version.Parameters.Zip(method.Parameters).All(pair =>
            pair.First.ParameterType.ContainsGenericParameter || pair.First.ParameterType.FullName == pair.Second.ParameterType.FullName);
}
