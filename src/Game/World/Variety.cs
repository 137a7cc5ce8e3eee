using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Gives each copy of a picture a look, a size and a side of its own, so that a wood does not look stamped.</summary>
public sealed class Variety : Component
{
    /// <summary>One of them is shown; none leaves the picture as it is.</summary>
    public Sprite[] looks = [];
    /// <summary>By which share the size differs.</summary>
    public float size = 0.1f;
    /// <summary>Whether it may face the other way.</summary>
    public bool turns = true;

    // the place is known only when whoever built the model has put it there
    protected override void OnEnable() => After(0, Choose);

    /// <summary>The place decides, so that everything looks the same after a restart.</summary>
    private void Choose()
    {
        var place = Node.Position;
        uint chance = (uint)MathF.Round(place.X * 100) * 2654435761u ^ (uint)MathF.Round(place.Y * 100) * 2246822519u;
        chance = (chance ^ chance >> 15) * 2654435761u;
        var picture = Node.Get<SpriteRenderer>();
        if (picture == null) return;
        if (looks.Length > 0) picture.Sprite = looks[(chance >> 8) % looks.Length];
        picture.FlipX = turns && (chance >> 20 & 1) == 1;
        Node.Scale = new Vector2(1 + size * ((chance >> 24) / 127.5f - 1));
    }
}
