using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The open water: it answers a finger with a ripple.</summary>
public sealed class Island3dSeaObj : Island3dBaseObj
{
    [Unbound] public Vector2 clickPos;

    public override void OnClick() => SeaRenderer.ShowClickEffect(new(clickPos, 0), is_home: false);
}
