/*
 * Scrolls a ListView of 10,000 rows without pause, so that filling rows is part of the measured
 * frames. Build makes the list from the inline layout, gives it its two handlers, calls ReloadData
 * and then adds a Pull, which moves the content on each update.
 */
using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Game;

namespace QuayMeadow.Benchmark;

/// <summary>A list that is pulled up and down without rest: every few frames a row leaves and another one comes.</summary>
internal sealed class LongList : FixedScene
{
    private const int Rows = 10_000;

    private const string Layout = """
        <layout name="list">
          <scroll name="list" vertical="true" size="1400,1000">
            <ListView item_temp="row" cellSize="50"/>
            <image name="row" size="1400,46" active="false">
              <image name="icon" at="left" size="40,40" color="#c08040"/>
              <text name="title" at="left" pos="60,0" size="600,46" align="0,0.5"/>
              <text name="count" at="right" pos="-20,0" size="200,46" align="1,0.5" outlineWidth="3"/>
            </image>
          </scroll>
        </layout>
        """;

    // as from tables: the texts are there before they are shown
    private readonly string[] titles = [.. Enumerable.Range(1, Rows).Select(it => $"Crate {it}")];

    public override string Name => "list of 10,000 rows scrolling";

    public override void Build(Node root)
    {
        ComponentTypes.AddHome(typeof(ListView).Assembly, "QuayMeadow.Game");
        var list = new Template(Layout, "list").Build(Canvas(root)).Find("list")!.Get<ListView>()!;
        list.getItemCountHandler = static () => Rows;
        list.updateItemHandler = (cell, index) =>
        {
            cell.Find("title")!.Get<Label>()!.Text = titles[index];
            // Repeats the first hundred titles: the row with index 2003 shows titles[3], "Crate
            // 4".
            cell.Find("count")!.Get<Label>()!.Text = titles[index % 100];
        };
        list.ReloadData();
        list.Node.Add(new Pull { Content = list.Content.Rect! });
    }

    private sealed class Pull : Component
    {
        private const int Turn = 100, Speed = 30;

        public Rect? Content;
        private int frame;

        protected override void OnUpdate()
        {
            // A triangle wave over 200 frames: place 50 and place 150 both give 50 steps, thus
            // 101,500. The content swings between 100,000 and 103,000, which at 50 a row is a
            // stretch of 60 rows, far from both ends of the list.
            int place = frame++ % (2 * Turn);
            Content!.Anchored = new Vector2(0, 100_000 + Speed * Math.Min(place, 2 * Turn - place));
        }
    }
}
