using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Gives each copy of a picture a look, a size and a side of its own, so that a wood does not look stamped.</summary>
public sealed class Variety : Component
{
    /// <summary>One of them is shown; none leaves the picture as it is.</summary>
    public Sprite[] looks = [];
    /// <summary>By which share the size differs.</summary>
    public float size = 0.1f;
    /// <summary>By which share its animation is slower or faster, so that neighbours do not move as one.</summary>
    public float pace;
    /// <summary>Whether it may face the other way.</summary>
    public bool turns = true;

    // the place is known only when whoever built the model has put it there
    protected override void OnEnable() => After(0, Choose);

    /// <summary>The place decides, so that everything looks the same after a restart.</summary>
    private void Choose()
    {
        var place = Node.Position;
        if (Node.Get<SpriteRenderer>() is not { } picture) return;
        if (looks.Length > 0) picture.Sprite = looks[(int)(Chance.At(place, 1) * looks.Length)];
        picture.FlipX = turns && Chance.At(place, 2) > 0.5f;
        if (pace > 0) Node.InParents<Animator>()?.Speed = 1 + pace * (2 * Chance.At(place, 4) - 1);
        Node.Scale = new Vector2(1 + size * (2 * Chance.At(place, 3) - 1));
    }
}
