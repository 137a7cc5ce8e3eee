/*
 * Goes through the module's types once and gives each method that Patchable accepts a slot and the
 * test that reads it. LetIn runs for the skipped types too, and Finish only after the last slot
 * has been added.
 */
using Mono.Cecil;

namespace QuayMeadow.PatchWeaver;

/// <summary>Gives every method of the classes in a module its patch slot, and every override its base call.</summary>
internal static class Weaver
{
    public static void Weave(ModuleDefinition module)
    {
        var runtime = new PatchRuntime(module);
        var slots = new SlotHolder(module, runtime);
        var test = new SlotTest(runtime, slots);
        foreach (var type in module.GetTypes())
        {
            SlotHolder.LetIn(type);
            if (!Patchable.Type(type))
            {
                continue;
            }
            // Grouped before the loop adds base calls, so these get neither a slot nor an index.
            foreach (var overloads in type.Methods.GroupBy(method => method.Name).ToList())
            {
                foreach (var (index, method) in overloads.Index())
                {
                    if (Patchable.Method(method))
                    {
                        // The second overload of Feed is Feed#1, counting unpatchable ones too.
                        test.Insert(method, slots.Add(type, $"{method.Name}#{index}"));
                    }
                    if (!type.HasGenericParameters && BaseCall.For(method) is { } baseCall)
                    {
                        type.Methods.Add(baseCall);
                    }
                }
            }
        }
        slots.Finish();
    }
}
