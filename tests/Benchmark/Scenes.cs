/*
 * Fills two scenes from engine parts alone, without game or server: one with many still sprites,
 * images and labels, the other with tweens and routines that keep moving things. Neither overrides
 * IsReady, so measuring starts as soon as Build has run. The counts in the loops are repeated in
 * the Name texts; change both together.
 */
using System.Collections;
using System.Numerics;
using QuayMeadow.Engine;

namespace QuayMeadow.Benchmark;

/// <summary>A full map with a window open: pictures of two atlases and the texts between them.</summary>
internal sealed class SpritesAndWidgets : FixedScene
{
    public override string Name => "2,000 sprites, 300 widgets";

    public override void Build(Node root)
    {
        new Node("Main Camera", root).Add<Camera>();
        var map = new Node("map", root);
        for (int i = 0; i < 2000; i++)
        {
            // as on the map: an object with a part of its own
            var thing = new Node("thing", map) { LocalPosition = new Vector3(i % 50 * 0.35f - 8.6f, i / 50 * 0.25f - 5, 0) };
            // Each body has a sorting order of its own, 11000 to 12999, so that no two of them
            // tie.
            new Node("body", thing) { Scale = new Vector2(20) }.Add(new SpriteRenderer { Sprite = Sprite.White, SortingOrder = 11000 + i });
        }
        var canvas = Canvas(root);
        for (int i = 0; i < 150; i++)
        {
            var cell = new Node("cell", canvas);
            cell.Add(new Image { Sprite = Sprite.White, Colour = new Colour(0.9f, 0.8f, 0.6f) });
            cell.Rect!.Size = new Vector2(90);
            // Fifteen columns and ten rows around the middle: cell 0 lies at (-700, -450), cell
            // 149 at (700, 450).
            cell.Rect.Anchored = new Vector2(i % 15 * 100 - 700, i / 15 * 100 - 450);
            var count = new Node("count", cell);
            count.Add(new Label { Text = i.ToString(), OutlineWidth = 3 });
            count.Rect!.Size = new Vector2(90, 40);
        }
    }
}

internal sealed class TweensAndRoutines : FixedScene
{
    public override string Name => "200 tweens and 200 routines";

    public override void Build(Node root)
    {
        var canvas = Canvas(root);
        for (int i = 0; i < 200; i++)
        {
            var node = new Node("mover", canvas);
            node.Add<Image>();
            node.Rect!.Size = new Vector2(40);
            node.Rect.Anchored = new Vector2(-500, i * 5 - 500);
            Tween.AnchoredX(node, 500, 2).Loops(-1, true);
            node.Add<Walker>();
        }
    }

    private sealed class Walker : Component
    {
        protected override void OnStart() => StartRoutine(Walk());

        private IEnumerator Walk()
        {
            for (; ; )
            {
                Node.Angle += 1;
                // Hands control back after each degree; without it the endless loop would never
                // return.
                yield return null;
            }
        }
    }
}
