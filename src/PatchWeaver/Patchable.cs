using Mono.Cecil;

namespace QuayMeadow.PatchWeaver;

/// <summary>Tells what gets a patch slot: the methods, constructors and accessors that somebody wrote. Closures, bodies of
/// routines and other code that the compiler made get none, nor do generic methods, where one slot would stand for many. The methods
/// of a generic class have one for each class that it is made into: <c>ItemConfig.GetRow</c> is another than <c>MapConfig.GetRow</c>.</summary>
internal static class Patchable
{
    private static readonly string[] generated =
    [
        "System.Runtime.CompilerServices.CompilerGeneratedAttribute",
        "System.CodeDom.Compiler.GeneratedCodeAttribute",
    ];

    public static bool Type(TypeDefinition type) =>
        !type.IsInterface
        && !(type.HasGenericParameters && type.IsValueType)
        && !IsGenerated(type)
        && !Has(type, "QuayMeadow.Shared.UnpatchableAttribute")
        && (type.DeclaringType == null || Type(type.DeclaringType));

    public static bool Method(MethodDefinition method) =>
        method.HasBody
        && !method.HasGenericParameters
        && !(method.IsConstructor && (method.IsStatic || method.DeclaringType.HasGenericParameters))
        && !method.Parameters.Any(parameter => parameter.ParameterType is ByReferenceType { ContainsGenericParameter: true })
        && (IsAccessor(method) || !IsGenerated(method))
        && !method.ReturnType.IsByReference
        && !IsUnboxable(method.ReturnType)
        && !method.Parameters.Any(parameter => IsUnboxable(parameter.ParameterType));

    /// <summary>Those of a property without a body of its own count as generated too.</summary>
    private static bool IsAccessor(MethodDefinition method) => method.SemanticsAttributes != MethodSemanticsAttributes.None;

    private static bool IsGenerated(IMemberDefinition member) => member.Name.StartsWith('<') || generated.Any(name => Has(member, name));

    public static bool Has(ICustomAttributeProvider member, string attribute) =>
        member.HasCustomAttributes && member.CustomAttributes.Any(one => one.AttributeType.FullName == attribute);

    /// <summary>Pointers and spans cannot be handed to a patch.</summary>
    private static bool IsUnboxable(TypeReference type) => type switch
    {
        IModifierType modified => IsUnboxable(modified.ElementType),
        ByReferenceType reference => IsUnboxable(reference.ElementType),
        PointerType or FunctionPointerType => true,
        _ => type.IsValueType && !type.IsPrimitive && Has(type.Resolve(), "System.Runtime.CompilerServices.IsByRefLikeAttribute"),
    };
}
