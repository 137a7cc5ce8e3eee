/*
 * Exercises PatchSlot on the classes of Subjects.cs, which the build has woven. A test finds a
 * slot by type and method name, fills it with a delegate, calls the method as usual and compares
 * the result with what the method's own body would give. The delegate gets one array of boxed
 * values: the object first, unless the method is static, then the arguments. Filled slots are
 * shared state that outlives a test object, so they are emptied after each test.
 */
using System.Diagnostics;
using System.Reflection;
using QuayMeadow.Shared;

namespace QuayMeadow.PatchWeaver.Tests;

public sealed class PatchSlotTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new object for each test and disposes it afterwards, so no patch reaches the
    /// next test.
    /// </summary>
    public void Dispose() => PatchSlot.ClearAll();

    [Fact]
    public void A_patch_gets_the_object_and_the_arguments_until_its_slot_is_emptied()
    {
        // The patch gives 3 + 10 = 13 and the body 10 * 2 = 20, so the result tells which of them
        // ran. The string overload has a slot of its own and still returns the length of "pie".
        var bakery = new Bakery(3);
        Fill<Bakery>("Price(Int32)", arguments => ((Bakery)arguments[0]!).Stock + (int)arguments[1]!);
        Assert.Equal(13, bakery.Price(10));
        Assert.Equal(3, bakery.Price("pie"));

        PatchSlot.ClearAll();
        Assert.Equal(20, bakery.Price(10));
    }

    [Fact]
    public void Static_methods_are_patched_without_an_object()
    {
        // With no object in front, the first argument is at index 0. A boxed double has to be
        // unboxed as double before it is cut to 4: 2 * 3 * 4 = 24, where the body would add up to
        // 9.
        Fill<Bakery>("Total", arguments => (int)arguments[0]! * (long)arguments[1]! * (long)(double)arguments[2]!);
        Assert.Equal(24, Bakery.Total(2, 3, 4.5));
    }

    [Fact]
    public void Private_methods_are_patched_also_where_they_take_private_types()
    {
        // Heat is private to Bakery and cannot be named here, so Convert reads the boxed enum:
        // High is 1, which makes 10 instead of 250.
        Fill<Bakery>("Degrees", arguments => Convert.ToInt32(arguments[0]) * 10);
        Assert.Equal(10, new Bakery(1).Bake());
    }

    [Fact]
    public void A_patched_constructor_still_initialises_the_fields_and_the_base()
    {
        // The patch replaces just the constructor's own statements. Stock stays at the 5 of Shop's
        // initialiser instead of 9, and the shelf holds "bread" without "cake".
        Fill<Bakery>(".ctor", arguments => ((Bakery)arguments[0]!).Log = $"opened with {arguments[1]}");
        var bakery = new Bakery(9);
        Assert.Equal((5, 1, "opened with 9"), (bakery.Stock, bakery.Shelved, bakery.Log));
    }

    [Fact]
    public void Accessors_are_patched_also_those_without_a_body_of_their_own()
    {
        Fill<Shop>("get_Stock", _ => 77);
        Fill<Shop>("set_Stock", arguments => ((Shop)arguments[0]!).Log += arguments[1]);
        Assert.Equal((77, "8"), (new Shop { Stock = 8 }.Stock, new Shop { Stock = 8 }.Log));
    }

    [Fact]
    public void A_patch_changes_a_struct_in_place()
    {
        // The struct arrives boxed and the cast copies it, so the changed copy must be put back
        // into arguments[0] to reach the caller's variable.
        var till = new Till(5);
        Fill<Till>("Add", arguments =>
        {
            var patched = (Till)arguments[0]!;
            patched.Coins = 100;
            arguments[0] = patched;
            return 1;
        });
        Assert.Equal((1, 100), (till.Add(2), till.Coins));
    }

    [Fact]
    public void Ref_and_out_values_come_back_and_what_is_left_out_is_the_default()
    {
        // New values for ref and out parameters are read back from the array: 4 + 10 = 14. The
        // null returned for a bool becomes false.
        Fill<Bakery>("Take", arguments =>
        {
            (arguments[1], arguments[2]) = ((int)arguments[1]! + (int)arguments[3]!, "pie");
            return null;
        });
        var amount = 4;
        var taken = new Bakery(1).Take(ref amount, out var what, 10);
        Assert.Equal((false, 14, "pie"), (taken, amount, what));
    }

    [Fact]
    public void A_patched_override_can_call_the_base_version()
    {
        // Bakery's source declares no base_Open, so reflection fetches it. Invoking Shop.Open on a
        // Bakery instead would dispatch to the override, and so back into this patch.
        var baseCall = typeof(Bakery).GetMethod("base_Open", BindingFlags.NonPublic | BindingFlags.Instance)!;
        Fill<Bakery>("Open", arguments => "patched, " + baseCall.Invoke(arguments[0], [arguments[1]]));
        Assert.Equal("patched, shop for Ann", new Bakery(1).Open("Ann"));
    }

    [Fact]
    public void A_patch_can_call_the_original_also_where_an_override_leads_to_it()
    {
        // Bakery.Open calls base.Open and thereby reaches this patch. CallOriginal must then run
        // Shop's body itself, because a virtual call would return to Bakery.Open and go round
        // endlessly.
        var slot = PatchSlot.Find(typeof(Shop), "Open").Single();
        slot.Fill(arguments => $"({slot.CallOriginal(arguments[0], [arguments[1]])})");
        Assert.Equal("(shop for Ann)", new Shop().Open("Ann"));
        Assert.Equal("bakery, (shop for Ann)", new Bakery(1).Open("Ann"));
    }

    [Fact]
    public void Generic_methods_and_generated_code_have_no_slot()
    {
        Assert.Empty(PatchSlot.Find(typeof(Bakery), "Same"));
        Assert.Single(PatchSlot.Find(typeof(Bakery), "Days"));
        // Calling Days merely creates the iterator, whose class is the one that holds MoveNext.
        var routine = new Bakery(1).Days().GetType();
        Assert.Empty(PatchSlot.Find(routine, "MoveNext"));
    }

    [Fact]
    public void What_classes_have_from_a_generic_one_is_patched_for_each_alone()
    {
        // These members are declared in Goods but looked up through Bread. Cake has the same base
        // with other type arguments and must keep its own results.
        Fill<Bread>("Find", arguments => new Bread { Weight = (int)arguments[0]! });
        Fill<Bread>("get_Count", _ => 7);
        Fill<Bread>("Heavier", arguments => ((Bread)arguments[0]!).Weight * (int)arguments[1]!);
        Assert.Equal((9, 7, 18), (Bread.Find(9, new(1, 2))!.Weight, Bread.Count, new Bread { Weight = 6 }.Heavier(3)));
        Assert.Equal((null, 0, 4), (Cake.Find("fig", new("a", 2)), Cake.Count, new Cake { Weight = 4 }.Heavier("x")));
    }

    [Fact]
    public void Other_threads_run_the_methods_own_body()
    {
        Fill<Bakery>("Price(Int32)", _ => 0);
        var price = 0;
        // The patch would give 0, so 20 shows that the body ran. Join comes before the assertion
        // so that price has been written.
        var server = new Thread(() => price = new Bakery(1).Price(10));
        server.Start();
        server.Join();
        Assert.Equal(20, price);
    }

    [Fact]
    public void Stack_traces_name_the_line_in_the_source()
    {
        // Burn puts the line number of its throw statement into the message, which the top frame
        // of the trace must match.
        var failure = Assert.Throws<InvalidOperationException>(new Bakery(1).Burn);
        Assert.Equal(failure.Message, new StackTrace(failure, true).GetFrame(0)!.GetFileLineNumber().ToString());
    }

    /// <summary>
    /// Single throws unless exactly one slot matches, hence the parameter type in "Price(Int32)".
    /// </summary>
    private static void Fill<T>(string method, PatchBody body) => PatchSlot.Find(typeof(T), method).Single().Fill(body);
}
