using Mono.Cecil;
using Mono.Cecil.Cil;

namespace QuayMeadow.PatchWeaver;

/// <summary>The class that holds the patch slots of an assembly, and for each form of parameter list one method that hands
/// the arguments to a patch, so that the woven methods stay short.</summary>
internal sealed class SlotHolder(ModuleDefinition module, PatchRuntime runtime)
{
    private const string name = "<PatchSlots>";

    private readonly TypeDefinition holder = new(
        "", name, TypeAttributes.Abstract | TypeAttributes.Sealed | TypeAttributes.BeforeFieldInit, module.TypeSystem.Object);
    private readonly Dictionary<string, MethodDefinition> callers = [];

    public static bool IsIn(ModuleDefinition module) => module.GetType(name) != null;

    /// <summary>Most slots lie together. Those of a generic class lie in it, so that each class that it is made into has its own.</summary>
    public FieldReference Add(TypeDefinition type, string method)
    {
        var inside = type.HasGenericParameters;
        var slot = new FieldDefinition(
            inside ? $"{name}{method}" : $"{type.FullName.Replace('/', '+')}.{method}", FieldAttributes.Assembly | FieldAttributes.Static, runtime.Patch);
        (inside ? type : holder).Fields.Add(slot);
        return inside ? new FieldReference(slot.Name, slot.FieldType, Itself(type)) : slot;
    }

    /// <summary>The holder handles values of private types too.</summary>
    public static void LetIn(TypeDefinition type)
    {
        if (type.IsNestedPrivate || type.IsNestedFamilyAndAssembly)
        {
            type.IsNestedAssembly = true;
        }
        else if (type.IsNestedFamily)
        {
            type.IsNestedFamilyOrAssembly = true;
        }
    }

    /// <summary>The method that calls a patch with these arguments. Those passed by reference get what the patch left in them.</summary>
    public MethodDefinition CallerFor(IEnumerable<TypeReference> parameters, TypeReference result)
    {
        var forms = parameters.Select(type => type.IsValueType || type.IsByReference ? type : module.TypeSystem.Object).ToList();
        var key = $"{result.FullName}({string.Join(',', forms.Select(type => type.FullName))})";
        if (!callers.TryGetValue(key, out var caller))
        {
            caller = Caller(forms, result);
            callers.Add(key, caller);
            holder.Methods.Add(caller);
        }
        return caller;
    }

    /// <summary>A generic class as its own code names it.</summary>
    private static GenericInstanceType Itself(TypeDefinition type)
    {
        var itself = new GenericInstanceType(type);
        foreach (var parameter in type.GenericParameters)
            itself.GenericArguments.Add(parameter);
        return itself;
    }

    public void Finish() => module.Types.Add(holder);

    private MethodDefinition Caller(List<TypeReference> forms, TypeReference result)
    {
        var caller = new MethodDefinition("Call", MethodAttributes.Assembly | MethodAttributes.Static, result);
        caller.Parameters.Add(new ParameterDefinition(runtime.Patch));
        caller.Body.Variables.Add(new VariableDefinition(new ArrayType(module.TypeSystem.Object)));
        caller.Body.InitLocals = true;

        var il = caller.Body.GetILProcessor();
        il.Emit(OpCodes.Ldc_I4, forms.Count);
        il.Emit(OpCodes.Newarr, module.TypeSystem.Object);
        il.Emit(OpCodes.Stloc_0);
        foreach (var (index, form) in forms.Index())
        {
            var parameter = new ParameterDefinition(form);
            caller.Parameters.Add(parameter);
            il.Emit(OpCodes.Ldloc_0);
            il.Emit(OpCodes.Ldc_I4, index);
            il.Emit(OpCodes.Ldarg, parameter);
            if (form is ByReferenceType { ElementType: var target })
            {
                il.Emit(OpCodes.Ldobj, target);
                il.Emit(OpCodes.Box, target);
            }
            else if (form.IsValueType)
            {
                il.Emit(OpCodes.Box, form);
            }
            il.Emit(OpCodes.Stelem_Ref);
        }

        il.Emit(OpCodes.Ldarg_0);
        il.Emit(OpCodes.Ldloc_0);
        il.Emit(OpCodes.Call, runtime.Run);
        foreach (var (index, form) in forms.Index())
        {
            if (form is ByReferenceType { ElementType: var target })
            {
                il.Emit(OpCodes.Ldarg, caller.Parameters[index + 1]);
                il.Emit(OpCodes.Ldloc_0);
                il.Emit(OpCodes.Ldc_I4, index);
                il.Emit(OpCodes.Ldelem_Ref);
                il.Emit(OpCodes.Call, runtime.ValueOf(target));
                il.Emit(OpCodes.Stobj, target);
            }
        }
        if (result.MetadataType == MetadataType.Void)
        {
            il.Emit(OpCodes.Pop);
        }
        else
        {
            il.Emit(OpCodes.Call, runtime.ValueOf(result));
        }
        il.Emit(OpCodes.Ret);
        return caller;
    }
}
