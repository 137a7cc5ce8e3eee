using QuayMeadow.Engine;

namespace QuayMeadow.Gallery.Test;

/// <summary>Here the page draws how far its lights reach.</summary>
public sealed class MapResourceGridHelper : Component;
