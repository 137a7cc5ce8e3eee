using QuayMeadow.Engine;

namespace QuayMeadow.Gallery.Test;

/// <summary>Makes everything black that has no picture of its own, until the program ends.</summary>
public sealed class WhiteTextureChanger : Component
{
    protected override void OnEnable()
    {
        if (Texture.White.Pixels is [255, 255, 255, 255]) Texture.White.Upload([0, 0, 0, 255]);
    }
}
