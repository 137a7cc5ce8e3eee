/*
 * Covers small services of the engine, each on its own: the work queue, JSON, random numbers and
 * the log. The random generator and the log are static, so the tests seed the one and restore the
 * settings of the other in a finally block.
 */
using System.Numerics;
using System.Text.Json;

namespace QuayMeadow.Engine.Tests;

public sealed class ServicesTests
{
    [Fact]
    public void Work_runs_in_order_and_a_failure_loses_only_itself()
    {
        var queue = new WorkQueue();
        var done = "";
        queue.Add(() => { done += "1"; queue.Add(() => done += "4"); });
        queue.Add(() => throw new InvalidOperationException());
        queue.Add(() => done += "3");

        // The first item runs and puts "4" at the end, then the second throws out of Drain. It has
        // left the queue by then, so the next Drain goes on with "3" and reaches "4".
        Assert.Throws<InvalidOperationException>(queue.Drain);
        Assert.Equal("1", done);
        queue.Drain();
        Assert.Equal("134", done);
    }

    /// <summary>
    /// Holds defaults that differ from those of the types, such as true and -1, to show that
    /// reading leaves fields alone when the text does not name them.
    /// </summary>
    public sealed class Saved
    {
        public int id;
        public bool isIsometric = true;
        public int rift_group_id = -1;
        public Vector4 main_light_param;
        public Colour actor_light_color = Colour.Black;
        public List<int> ids = [];
        public DayOfWeek type;
    }

    [Fact]
    public void Json_keeps_what_the_text_leaves_out()
    {
        // "later" matches no field and is skipped. x and z are missing inside the vector and come
        // out as 0.
        var saved = Json.Read<Saved>("""{"id":4,"later":[1],"ids":[3,5],"type":2,"main_light_param":{"y":0.5,"w":2}}""");
        Assert.Equal((4, true, -1, new Vector4(0, 0.5f, 0, 2)), (saved.id, saved.isIsometric, saved.rift_group_id, saved.main_light_param));
        // Fields are written in the order of their declaration, with the enum as a number and the
        // vector and colour as objects.
        Assert.Equal("""{"id":4,"isIsometric":true,"rift_group_id":-1,"main_light_param":{"x":0,"y":0.5,"z":0,"w":2},"actor_light_color":{"r":0,"g":0,"b":0,"a":1},"ids":[3,5],"type":2}""",
            Json.Write(saved));
    }

    [Fact]
    public void Json_keeps_the_order_of_keys()
    {
        var map = Json.Read<OrderedDictionary<string, JsonElement>>("""{"prize":1,"bag":"x","age":null}""");
        // The keys are not in alphabetical order, so sorting them would show.
        Assert.Equal(["prize", "bag", "age"], map.Keys);
    }

    [Fact]
    public void A_seed_repeats_the_throws_and_the_end_is_never_thrown()
    {
        Rng.Seed(5);
        var first = Enumerable.Range(0, 200).Select(_ => Rng.Range(-1, 3)).ToList();
        Rng.Seed(5);
        Assert.Equal(first, Enumerable.Range(0, 200).Select(_ => Rng.Range(-1, 3)));
        // Range(-1, 3) gives -1 to 2, without the 3. An empty range such as (4, 4) gives its
        // start.
        Assert.Equal([-1, 0, 1, 2], first.Distinct().Order());
        Assert.Equal(4, Rng.Range(4, 4));
    }

    [Fact]
    public void A_level_that_is_off_costs_nothing()
    {
        Log.ShowInfo = false;
        try
        {
            var number = 5;
            // The interpolated text must not even be built while the level is off, or the string
            // would count as garbage.
            Assert.Equal(0, Headless.Garbage(() => Log.Info($"fish {number}")));
        }
        finally
        {
            Log.ShowInfo = true;
        }
    }

    [Fact]
    public void The_log_tells_errors_with_their_place_and_its_file_stays_small()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            Log.ToFile(Path.Combine(folder, "game.log"));
            Log.Error("no such sprite", context: "Canvas/panel/icon");
            Assert.Contains("no such sprite (Canvas/panel/icon)", Log.Errors);
            // Lets go of the file before it is read below.
            Log.ToFile(null);
            Assert.Contains("error: no such sprite (Canvas/panel/icon)", File.ReadAllText(Path.Combine(folder, "game.log")));

            using var log = LogFile.Open(Path.Combine(folder, "full.log"))!;
            // Fifty entries of a tenth of the limit are five times what one file may hold.
            for (var i = 0; i < 50; i++)
                log.Write(new string('.', LogFile.Limit / 10));
            // game.log, full.log and one older part of the full log. The rest has been dropped,
            // and a file may pass the limit only by a little.
            Assert.Equal(3, Directory.GetFiles(folder).Length);
            Assert.All(Directory.GetFiles(folder), file => Assert.InRange(new FileInfo(file).Length, 1, LogFile.Limit * 1.2));
        }
        finally
        {
            Log.ToFile(null);
            Directory.Delete(folder, recursive: true);
        }
    }
}
