using QuayMeadow.Engine;

namespace QuayMeadow.Gallery.Test;

/// <summary>Here the page draws a polygon.</summary>
public sealed class TestPolygonMesh : Component;
