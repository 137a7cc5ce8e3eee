using System.Numerics;
using System.Runtime.InteropServices;

namespace QuayMeadow.Game;

/// <summary>The canvas: a finger paints on it, below the lines of its drawing.</summary>
public sealed class PaintTexture : Component, IPointerDown, IPointerUp, IBeginDrag, IDrag, IEndDrag
{
    /// <summary>A finger has left the canvas while a story plays.</summary>
    public const string EventUserPainted = "EventUserPainted";

    /// <summary>Under this name the drawing's material has the paint.</summary>
    public const string Paint = "_PaintTex";

    private const int MostRecords = 6, Quality = 75, Channels = 4;

    /// <summary>Of the paint before anybody has painted.</summary>
    public Colour initColor;

    /// <summary>On the brush.</summary>
    [Unbound] public Colour curPaintColor;

    /// <summary>Of the brush, in texels.</summary>
    [Unbound] public int radius;

    /// <summary>In texels. The canvas's shape tells the height.</summary>
    [Unbound] public int paintTexWidth;

    // how the canvas looked before each of the last strokes
    private readonly List<byte[]> recordList = [];
    private byte[] colorBuffer = [];
    private Vector2 brush;
    // what the picture was read from, or written as, until somebody paints: writing it again would cost it some of its looks
    private string? written;

    public int paintTexHeight { get; private set; }
    public Texture? renderTarget { get; private set; }

    /// <summary>Stretches the canvas, if there is none.</summary>
    public void Init()
    {
        if (renderTarget != null) return;
        var area = Node.Rect!.Area;
        paintTexHeight = (int)(area.Height / area.Width * paintTexWidth);
        renderTarget = Texture.Create(paintTexWidth, paintTexHeight);
        colorBuffer = new byte[paintTexWidth * paintTexHeight * Channels];
        ClearColor(initColor);
        Node.Get<RawImage>()!.OwnMaterial.Set(Paint, renderTarget);
    }

    public void Destory()
    {
        renderTarget?.Destroy();
        renderTarget = null;
        colorBuffer = [];
    }

    public void ClearColor(Colour colour)
    {
        for (int i = 0; i < colorBuffer.Length; i += Channels) Put(i, colour.Packed);
        UpdateBuffer();
    }

    /// <summary>Whether there is no other colour on it.</summary>
    public bool IsAll(Colour colour) => !MemoryMarshal.Cast<byte, uint>(colorBuffer).ContainsAnyExcept(colour.Packed);

    /// <summary>The picture as text; empty when there is none.</summary>
    public string GetColorJpgString() => written ??= Convert.ToBase64String(renderTarget?.ToJpeg(Quality) ?? []);

    /// <summary>Goes on with a picture, whatever its size is.</summary>
    /// <returns>false when the text is none: the canvas stays as it is</returns>
    public bool InitFromJpgString(string text)
    {
        var picture = Texture.Create(1, 1);
        bool read = picture.LoadPicture(text);
        if (read)
        {
            for (int y = 0; y < paintTexHeight; y++)
                for (int x = 0; x < paintTexWidth; x++)
                {
                    int from = x * picture.Width / paintTexWidth + y * picture.Height / paintTexHeight * picture.Width;
                    picture.Pixels.AsSpan(from * Channels, Channels).CopyTo(colorBuffer.AsSpan((x + y * paintTexWidth) * Channels));
                }
            UpdateBuffer();
            written = text;
        }
        picture.Destroy();
        return read;
    }

    /// <summary>The next stroke can be taken back.</summary>
    public void Record()
    {
        if (recordList.Count == MostRecords) recordList.RemoveAt(0);
        recordList.Add([.. colorBuffer]);
    }

    /// <summary>Takes the last stroke back.</summary>
    public void Undo()
    {
        if (recordList is not [.., var before]) return;
        recordList.RemoveAt(recordList.Count - 1);
        if (before.Length == colorBuffer.Length) before.CopyTo(colorBuffer, 0);
        UpdateBuffer();
    }

    public void ClearRecord() => recordList.Clear();

    public void OnPointerDown(PointerEvent e)
    {
        Record();
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.brush_stroke);
        brush = TexelAt(e);
        PaintTo(brush);
    }

    public void OnBeginDrag(PointerEvent e) => PaintTo(TexelAt(e));
    public void OnDrag(PointerEvent e) => PaintTo(TexelAt(e));
    public void OnEndDrag(PointerEvent e) => PaintTo(TexelAt(e));

    public void OnPointerUp(PointerEvent e)
    {
        PaintTo(TexelAt(e));
        if (StoryDataManager.Instance.IsCurrentStoryPlaying()) EventManager.Instance.PostEvent(EventUserPainted);
    }

    /// <summary>Where the finger is; beside the canvas the nearest of its texels.</summary>
    private Vector2 TexelAt(PointerEvent e)
    {
        var area = Node.Rect!.Area;
        var size = new Vector2(paintTexWidth, paintTexHeight);
        var at = (e.In(Node) - new Vector2(area.X, area.Y)) / new Vector2(area.Width, area.Height) * size;
        return Vector2.Clamp(Vector2.Truncate(at), Vector2.Zero, size - Vector2.One);
    }

    /// <summary>A fast finger is far away in the next frame: the brush paints all the way.</summary>
    private void PaintTo(Vector2 end)
    {
        int steps = Math.Max(1, (int)MathF.Ceiling(Vector2.Distance(brush, end)));
        for (int i = 1; i <= steps; i++) Dab(Vector2.Lerp(brush, end, (float)i / steps));
        brush = end;
        UpdateBuffer();
    }

    private void Dab(Vector2 middle)
    {
        uint colour = curPaintColor.Packed;
        for (int dx = -radius; dx <= radius; dx++)
            for (int dy = -radius; dy <= radius; dy++)
            {
                if (dx * dx + dy * dy > radius * radius) continue;
                int x = Math.Clamp((int)middle.X + dx, 0, paintTexWidth - 1), y = Math.Clamp((int)middle.Y + dy, 0, paintTexHeight - 1);
                Put((x + y * paintTexWidth) * Channels, colour);
            }
    }

    private void Put(int at, uint colour) => BitConverter.TryWriteBytes(colorBuffer.AsSpan(at), colour);

    private void UpdateBuffer()
    {
        renderTarget?.Upload(colorBuffer);
        written = null;
    }
}
