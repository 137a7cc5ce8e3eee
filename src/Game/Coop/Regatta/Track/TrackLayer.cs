namespace QuayMeadow.Game;

/// <summary>A strip of water or shore that goes on for ever. The farther away it is, the less it moves with the view.</summary>
public sealed class TrackLayer : Component
{
    /// <summary>1 lies beside the ships, 0 stands still like the sky.</summary>
    public float nearness = 1;
    /// <summary>Canvas units a second that it moves to the left by itself.</summary>
    public float drift;
    /// <summary>Width of the picture before it begins anew.</summary>
    public float tile = RegattaTrack.Length;

    private RawImage Picture => field ??= Node.Get<RawImage>()!;

    /// <param name="offset">of the view, in lengths of the track</param>
    public void Place(float offset)
    {
        float width = Node.Rect!.Width;
        double left = RegattaTrack.Length * (offset * nearness + 0.5f) - width / 2 + Time.SceneNow * drift;
        Picture.Uv = new((float)(left / tile % 1), 0, width / tile, 1);
    }
}
