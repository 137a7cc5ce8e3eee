/*
 * Puts IL in front of a method's own code that calls the delegate in a static slot field and
 * returns its result. Insert asks StartOf where the own code begins and puts each instruction
 * before that point, so the order of the Put calls is the order of execution, and every failed
 * test branches to the untouched code. Hand loads one argument and notes the type it is passed as;
 * those types, with the result's, choose the caller from SlotHolder.
 */
using Mono.Cecil;
using Mono.Cecil.Cil;

namespace QuayMeadow.PatchWeaver;

/// <summary>The code in front of a method's own: <c>if (slot != null) return slot(arguments);</c></summary>
internal sealed class SlotTest(PatchRuntime runtime, SlotHolder slots)
{
    private const int hiddenLine = 0xfeefee;

    public void Insert(MethodDefinition method, FieldReference slot)
    {
        var start = StartOf(method);
        var il = method.Body.GetILProcessor();
        void Put(Instruction instruction) => il.InsertBefore(start, instruction);

        // In a generic class a shared flag is tested first, so the slot itself is not read while
        // the flag is false.
        var test = il.Create(OpCodes.Ldsfld, method.DeclaringType.HasGenericParameters ? runtime.InGenericClass : slot);
        Put(test);
        if (method.DeclaringType.HasGenericParameters)
        {
            Put(il.Create(OpCodes.Brfalse_S, start));
            Put(il.Create(OpCodes.Ldsfld, slot));
        }
        Put(il.Create(OpCodes.Brfalse_S, start));
        Put(il.Create(OpCodes.Ldsfld, slot));
        Put(il.Create(OpCodes.Call, runtime.Applies));
        Put(il.Create(OpCodes.Brfalse_S, start));

        var objects = method.Module.TypeSystem.Object;
        var handed = new List<TypeReference>();
        // The noted type must match what is on the stack, so each conversion changes both.
        void Hand(TypeReference type, bool readOnly, Instruction load)
        {
            Put(load);
            // An argument that may not be changed goes by value: an in int arrives as an address,
            // and ldobj turns it into an int.
            if (readOnly && type is ByReferenceType { ElementType: var value })
            {
                Put(il.Create(OpCodes.Ldobj, value));
                type = value;
            }
            // only here it is known what the type parameters of a generic class are
            if (type.ContainsGenericParameter)
            {
                Put(il.Create(OpCodes.Box, type));
                type = objects;
            }
            handed.Add(type);
        }

        // The delegate has to lie beneath its arguments on the stack.
        Put(il.Create(OpCodes.Ldsfld, slot));
        var type = method.DeclaringType;
        if (type.IsValueType && method.IsConstructor)
        {
            // A struct's constructor may get its object uninitialised, so the fields are zeroed
            // before the delegate sees them.
            Put(il.Create(OpCodes.Ldarg_0));
            Put(il.Create(OpCodes.Initobj, type));
        }
        if (method.HasThis)
        {
            // Even a readonly struct is written to by its constructor, which therefore hands it
            // over by reference.
            var readOnly = !method.IsConstructor && (IsReadOnly(method) || IsReadOnly(type));
            Hand(type.IsValueType ? new ByReferenceType(type) : type, readOnly, il.Create(OpCodes.Ldarg_0));
        }
        foreach (var parameter in method.Parameters)
        {
            Hand(Plain(parameter.ParameterType), parameter.IsIn && !parameter.IsOut, il.Create(OpCodes.Ldarg_S, parameter));
        }
        var result = Plain(method.ReturnType);
        Put(il.Create(OpCodes.Call, slots.CallerFor(handed, result.ContainsGenericParameter ? objects : result)));
        if (result.ContainsGenericParameter)
        {
            // The caller left an object here, but ret needs the declared type.
            Put(il.Create(OpCodes.Call, runtime.ValueOf(result)));
        }
        Put(il.Create(OpCodes.Ret));

        // In a class's constructor other code comes first, so the test needs no sequence point of
        // its own.
        if (method.DebugInformation.SequencePoints is [var line, ..] lines && method.Body.Instructions[0] == test)
        {
            lines.Insert(0, new SequencePoint(test, line.Document) { StartLine = hiddenLine, EndLine = hiddenLine });
        }
    }

    /// <summary>A constructor's own code starts after the field initialisers and the call of another constructor.</summary>
    private static Instruction StartOf(MethodDefinition method)
    {
        var start = method.Body.Instructions[0];
        if (method.IsConstructor && !method.DeclaringType.IsValueType)
        {
            // The walk ends only at a this(...) or base(...) call. Objects created for its
            // arguments use newobj and do not match.
            while (!CallsConstructor(start, method.DeclaringType))
            {
                start = start.Next;
            }
            start = start.Next;
        }
        return start;
    }

    private static bool CallsConstructor(Instruction instruction, TypeDefinition type) =>
        instruction.OpCode == OpCodes.Call
        && instruction.Operand is MethodReference { Name: ".ctor", DeclaringType: var called }
        && (called.FullName == type.FullName || called.FullName == type.BaseType.FullName);

    /// <summary>A struct, or a method of it, that promises not to change the object.</summary>
    private static bool IsReadOnly(ICustomAttributeProvider member) =>
        Patchable.Has(member, "System.Runtime.CompilerServices.IsReadOnlyAttribute");

    /// <summary>A type without the marks that the compiler puts on <c>init</c> and <c>in</c>.</summary>
    private static TypeReference Plain(TypeReference type) => type is IModifierType modified ? Plain(modified.ElementType) : type;
}
