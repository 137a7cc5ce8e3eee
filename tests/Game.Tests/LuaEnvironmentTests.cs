/*
 * Runs small Lua scripts against the game's classes and checks what they can replace, call and
 * reach. Start puts the script into an in-memory file table, builds a LuaEnvironment that reads
 * from it and returns RunMain's error text, or null on success; Run insists on null. Patches act
 * on the classes themselves, not on one object, so Visit can make a fresh FishBooth and see them.
 * They last until the environment is disposed, which is why Dispose must run after each test.
 */
using System.Text;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class LuaEnvironmentTests : IDisposable
{
    /// <summary>
    /// Plays the file roots: keys are paths such as Lua/main.lua, and a path that is absent reaches
    /// the environment as null.
    /// </summary>
    private readonly Dictionary<string, string> files = [];
    private LuaEnvironment? lua;

    public void Dispose() => lua?.Dispose();

    /// <summary>
    /// Unpatched, Visit gives 5 for prices[1], 3 for the length of pie, and the greeting with
    /// FishBooth's ending. A signature picks one overload, so only 5 becomes 10; a bare name takes
    /// both, and old leads to the matching one, giving 5 + 1 and 3 + 1. base_Greet goes to Booth's
    /// method, so the ending with fish is lost. The constructor row sets index 1 counted from zero,
    /// the price that Visit asks for.
    /// </summary>
    [Theory]
    [InlineData("patch(Booth, 'Price(Int32)', function(self, item) return item * 10 end)", "10 3 Ann greets Bo with fish")]
    [InlineData("old = patch(Booth, 'Price', function(self, item) return old(self, item) + 1 end)", "6 4 Ann greets Bo with fish")]
    [InlineData("patch(Booth, 'get_Owner', function(self) return 'Nobody' end)", "5 3 Nobody greets Bo with fish")]
    [InlineData("patch(Fish, 'Greet', function(self, guest) return Fish.base_Greet(self, guest) .. '!' end)", "5 3 Ann greets Bo!")]
    [InlineData("old = patch(Booth, 'Greet', function(self, guest) return old(self, 'Di') end)", "5 3 Ann greets Di with fish")]
    [InlineData("patch(Booth, '.ctor', function(self, owner) self.Owner = 'Cy'; self.prices[1] = 8 end)", "8 3 Cy greets Bo with fish")]
    public void Functions_stand_in_for_methods(string patch, string expected)
    {
        Run($"local Booth, Fish, old = import 'Booth', import 'FishBooth' {patch}");
        Assert.Equal(expected, Visit());
        // Disposing takes the patches back. The test class disposes the environment once more
        // afterwards, so a second call must do no harm.
        lua!.Dispose();
        Assert.Equal("5 3 Ann greets Bo with fish", Visit());
    }

    [Fact]
    public void Ref_and_out_values_follow_the_result_in_both_directions()
    {
        // Lua gets the result first, then the ref and out values in parameter order, and returns
        // them the same way; the nil only fills the place of receipt. The real Sell turns 7 into 7
        // + 5 = 12 with item 1, and the script makes that 24 and item 1! with sold reversed. sell
        // is declared before the assignment so that the function can see it as its upvalue.
        Run("""
            local Booth = import 'Booth'
            local sell
            sell = patch(Booth, 'Sell', function(self, item, gold)
              local sold, after, receipt = sell(self, item, gold, nil)
              return not sold, after * 2, receipt .. '!'
            end)
            """);
        var gold = 7;
        var sold = new Booth("Ann").Sell(1, ref gold, out var receipt);
        Assert.Equal((false, 24, "item 1!"), (sold, gold, receipt));
    }

    [Fact]
    public void Lua_uses_the_games_objects_as_the_game_does()
    {
        // Sell reports item 1 to the Lua function, and calling the delegate from Lua with 1 + 1
        // leaves sold at 2. The table of three becomes a list, so 9 lands at index 3 counted from
        // zero, and Spring equals 0. Using prices as a table key works only if the same object
        // comes back as the same Lua value.
        Run("""
            local Booth, Season = import 'Booth', import 'Season'
            local booth, sold = Booth('Ann'), nil
            booth.Sold = function(item) sold = item end
            booth:Sell(1, 0, nil)
            booth.Sold(sold + 1)
            assert(sold == 2 and booth.Season == Season.Summer)
            booth.Season = Season.Spring
            booth.prices = { 4, 6, 8 }
            booth.prices:Add(9)
            assert(#booth.prices == 4 and booth.prices[3] == 9 and booth.Season == 0)
            assert(Booth.Join('a', 1, 2.5, true) == 'a:1,2.5,True' and Booth.Join('a') == 'a:')
            local seen = { [booth.prices] = 'known' }
            assert(seen[booth.prices] == 'known')
            """);
    }

    [Fact]
    public void Lua_makes_what_the_games_methods_take()
    {
        // Left-out arguments take their C# defaults, which print as nothing, hence the three
        // spaces before 0. An imported class serves as a Type argument, and the trailing 1, 2 are
        // gathered into the params array.
        Run("""
            local Booth, Form = import 'Booth', import 'Form'
            local form = Form()
            form:Add('id', 5)
            form:Add('name', 'Ann')
            assert(Booth.Order('buy') == 'buy   0')
            assert(Booth.Order('buy', form, nil, Booth, 1, 2) == 'buy [id, 5]&[name, Ann] Booth 2')
            """);
    }

    [Fact]
    public void Functions_stand_in_for_routines_and_for_what_a_class_has_from_a_generic_one()
    {
        // The replacement returns a function that runs as the routine, one yield for each
        // MoveNext. A bare yield gives a null Current, so the second entry reads Baker False; the
        // third MoveNext sets Done and ends, which is why Done is missing from seen.
        Run("""
            local Booth, Wait = import 'Booth', import 'Wait'
            patch(Booth, 'Bake', function(self)
              return function()
                coroutine.yield(Wait.Seconds(2))
                self.Owner = 'Baker'
                coroutine.yield()
                self.Owner = 'Done'
              end
            end)
            patch(import 'ItemConfig', 'GetRow', function(id) return nil end)
            patch(import 'BagDataManager', 'get_Instance', function() return nil end)
            """);
        var booth = new Booth("Ann");
        var routine = booth.Bake();
        List<string> seen = [];
        while (routine.MoveNext()) seen.Add($"{booth.Owner} {routine.Current != null}");
        Assert.Equal(["Ann True", "Baker False"], seen);
        Assert.Equal(("Done", null, null), (booth.Owner, ItemConfig.GetRow(1), BagDataManager.Instance));
        lua!.Dispose();
        Assert.NotNull(BagDataManager.Instance);
    }

    [Fact]
    public void Lua_finds_its_way_through_a_view()
    {
        var view = Booth.View = new Node("view");
        new Node("title", view).Add<Label>();
        Run("""
            local Label, Vector2, view = import 'Label', import 'Vector2', import('Booth').View
            local title = view:Find('title')
            title:Get(Label).Text = 'Post'
            title.Scale = Vector2(2, 3)
            assert(not view:Get(Label))
            """);
        Assert.Equal(("Post", 3), (view.Child(0).Get<Label>()!.Text, view.Child(0).Scale.Y));
    }

    /// <summary>
    /// Each script does its own checking: pcall turns a refused access into false, and a failed
    /// assert would come back from RunMain as an error text.
    /// </summary>
    [Theory]
    [InlineData("assert(not io and not os and not debug and not load and not loadfile and not dofile)")]
    [InlineData("assert(not pcall(require, 'System.IO.File'))")]
    [InlineData("assert(not pcall(import, 'System.IO.File'))")]
    [InlineData("assert(not pcall(import, 'FileManager'))")]
    [InlineData("assert(not pcall(import, 'PatchSlot'))")]
    [InlineData("assert(not pcall(import, 'Host'))")]
    [InlineData("assert(not pcall(function() return import('Prefs').Open end))")]
    [InlineData("assert(not pcall(function() return import('Booth')('Ann'):GetType() end))")]
    [InlineData("assert(not getmetatable(import('Booth')))")]
    public void There_is_no_way_to_files_processes_and_reflection(string main) => Run(main);

    [Fact]
    public void Modules_come_from_the_file_roots()
    {
        files["Lua/shop/prices.lua"] = "return { bread = 4 }";
        Run("assert(require('shop.prices').bread == 4)");
    }

    /// <summary>
    /// A null leaves Lua/main.lua out of the table altogether. The recursion adds 1 to its result,
    /// so it is no tail call and must run out of stack instead of looping forever. The last row
    /// patches before it fails, and Visit shows the old price although nobody has disposed the
    /// environment.
    /// </summary>
    [Theory]
    [InlineData(null, "main")]
    [InlineData("patch(", "main")]
    [InlineData("import 'Bakery'", "Bakery")]
    [InlineData("patch(import 'Booth', 'Prize', print)", "Prize")]
    [InlineData("local function again() return 1 + again() end again()", "overflow")]
    [InlineData("patch(import 'Booth', 'Price', function() return 0 end) error('too late')", "too late")]
    public void A_main_that_is_missing_or_fails_is_reported_and_leaves_no_patch(string? main, string reason)
    {
        Assert.Contains(reason, Start(main));
        Assert.Equal("5 3 Ann greets Bo with fish", Visit());
    }

    /// <summary>
    /// The scripts load without error and fail only when Price is called, so the exception has to
    /// surface there. 2.5 does not fit an Int32 result, and the last row calls the patched method
    /// from its own patch without end.
    /// </summary>
    [Theory]
    [InlineData("error('broken')", "broken")]
    [InlineData("return 2.5", "Int32")]
    [InlineData("return self:Price(item)", "called one another")]
    public void A_patch_that_fails_is_an_error_of_its_caller(string body, string reason)
    {
        Run($"patch(import 'Booth', 'Price(Int32)', function(self, item) {body} end)");
        var error = Assert.ThrowsAny<Exception>(() => new Booth("Ann").Price(1));
        Assert.Contains(reason, error.ToString());
    }

    private void Run(string main) => Assert.Null(Start(main));

    private string? Start(string? main)
    {
        if (main != null)
            files["Lua/main.lua"] = main;
        lua = new LuaEnvironment(path => files.TryGetValue(path, out var text) ? Encoding.UTF8.GetBytes(text) : null);
        return lua.RunMain();
    }

    private static string Visit()
    {
        var booth = new FishBooth("Ann");
        return $"{booth.Price(1)} {booth.Price("pie")} {booth.Greet("Bo")}";
    }
}
