/*
 * Builds one child node per sprite when the component starts, from a flat list whose length must
 * be width times height. Hit shapes come from a separate call, which walks the children there are
 * by then and so needs the tiles built first.
 */
namespace QuayMeadow.Game;

/// <summary>Lays out a ground that was cut into tiles, row by row.</summary>
public sealed class SpriteLayoutHelper : Component
{
    public float horizontalInterval = 5.12f, verticalInterval = 5.12f;
    /// <summary>In tiles.</summary>
    public int width, height;
    public Sprite[] sprites = [];
    public Material? matSprite;

    protected override void OnStart() => UpdateSprite();

    public void UpdateSprite()
    {
        if (sprites.Length != width * height)
        {
            Logger.LogError("地图的尺寸与切图的数量不匹配");
            return;
        }
        for (int i = 0; i < sprites.Length; i++)
        {
            var (column, row) = (i % width, i / width);
            // Column 0 already stands one interval to the right: at width 4 and the default
            // intervals, index 6 is column 2 of row 1, at (15.36, -5.12).
            var tile = new Node($"{column}_{row}", Node) { Layer = MapLayer.MapBackground, LocalPosition = new(horizontalInterval * (column + 1), -verticalInterval * row, 0) };
            var picture = tile.Add<SpriteRenderer>();
            picture.Sprite = sprites[i];
            picture.Material = matSprite;
        }
    }

    /// <summary>Makes each tile something that can be touched.</summary>
    public void UpdateCollider()
    {
        for (int i = 0; i < Node.ChildCount; i++)
            if (Node.Child(i).Get<SpriteRenderer>() is { Sprite: not null }) Node.Child(i).GetOrAdd<HitShape>();
    }
}
