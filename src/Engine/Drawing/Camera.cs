using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>Shows a part of the world, centred on its node.</summary>
public sealed class Camera : Component
{
    private static readonly List<Camera> all = [];

    /// <summary>The camera "Main Camera", also while it is switched off.</summary>
    public static Camera? Main { get; private set; }

    /// <summary>The camera that draws everything below the UI canvas, last.</summary>
    public static Camera? OfUi => all.Find(static it => it.Ui);

    /// <summary>Half the visible height in world units.</summary>
    public float Size = 5.4f;
    /// <summary>Higher ones draw later.</summary>
    public int Depth;
    /// <summary>One bit for each layer that it shows.</summary>
    public int Layers = ~0;
    /// <summary>Whether it draws the UI canvas, and only that.</summary>
    public bool Ui;
    /// <summary>Alpha 0 leaves what other cameras drew.</summary>
    public Colour ClearColor = Colour.Clear;

    public float Aspect => Screen.Size.X / Math.Max(1, Screen.Size.Y);
    public Vector2 PixelSize => Screen.Size;

    internal float PixelHeight => Screen.Size.Y;

    internal RectF View
    {
        get
        {
            var centre = Node.Position;
            float width = Size * Aspect;
            return new RectF(centre.X - width, centre.Y - Size, width * 2, Size * 2);
        }
    }

    public Vector2 WorldToScreen(Vector2 point)
    {
        var view = View;
        return new Vector2((point.X - view.X) / view.Width, (point.Y - view.Y) / view.Height) * Screen.Size;
    }

    /// <param name="point">in pixels from the lower left</param>
    /// <returns>the point at depth 0</returns>
    public Vector2 ScreenToWorld(Vector2 point)
    {
        var view = View;
        var part = point / Screen.Size;
        return new Vector2(view.X + part.X * view.Width, view.Y + part.Y * view.Height);
    }

    /// <summary>The last of the cameras that show a node.</summary>
    internal static Camera? Of(Node node)
    {
        bool ui = node.InParents<CanvasScaler>() != null;
        Camera? last = null;
        foreach (var camera in all)
            if (camera.Running && camera.Shows(node, ui) && (last == null || camera.DrawRank >= last.DrawRank)) last = camera;
        return last;
    }

    /// <param name="node">what may be seen</param>
    /// <param name="ui">whether it lies below the UI canvas</param>
    internal bool Shows(Node node, bool ui) => Ui == ui && (ui || (Layers & 1 << node.Layer) != 0);

    /// <summary>What the lowest camera that clears fills the screen with.</summary>
    internal static Colour Background
    {
        get
        {
            Camera? lowest = null;
            foreach (var camera in all)
                if (camera.Running && camera.ClearColor.A > 0 && (lowest == null || camera.DrawRank < lowest.DrawRank)) lowest = camera;
            return lowest?.ClearColor ?? Colour.Black;
        }
    }

    internal static void InOrder(List<Camera> cameras)
    {
        cameras.Clear();
        foreach (var camera in all)
            if (camera.Running) cameras.Add(camera);
        for (int i = 1; i < cameras.Count; i++)
            for (int j = i; j > 0 && cameras[j].DrawRank < cameras[j - 1].DrawRank; j--)
                (cameras[j], cameras[j - 1]) = (cameras[j - 1], cameras[j]);
    }

    private long DrawRank => Ui ? long.MaxValue : Depth;

    private protected override void OnAttach()
    {
        all.Add(this);
        if (Node.Name == "Main Camera") Main = this;
    }

    protected override void OnCreate()
    {
        if (Node.Name == "Main Camera") Main = this;
    }

    private protected override void OnDetach()
    {
        all.Remove(this);
        if (Main == this) Main = null;
    }
}
