using System.Numerics;
using QuayMeadow.Engine;

namespace QuayMeadow.Benchmark;

/// <summary>A fixed picture, the same at every run.</summary>
internal abstract class FixedScene
{
    public abstract string Name { get; }

    /// <summary>What else the scene has to tell.</summary>
    public virtual string Notes => "";

    /// <summary>What it is about, if not all of it: frames without that are told, too.</summary>
    public virtual Node? Subject => null;

    /// <summary>Asked before each frame until it is.</summary>
    public virtual bool IsReady => true;

    /// <summary>Milliseconds that the frame before took.</summary>
    public double LastFrame { get; set; }

    public abstract void Build(Node root);

    protected static Node Canvas(Node root)
    {
        new Node("UICamera", root).Add(new Camera { Ui = true });
        var canvas = new Node("canvas", root);
        canvas.Add<CanvasScaler>();
        canvas.Add<Canvas>().Sorts = true;
        return canvas;
    }
}

/// <summary>Runs a scene for a number of frames and tells the middle one.</summary>
internal static class Meter
{
    private const int WarmUp = 300, Measured = 600;

    /// <summary>Null where there is no window.</summary>
    public static string? Run(FixedScene scene)
    {
        var options = new HostOptions { Title = scene.Name, BuildScene = () => scene.Build(Node.Root) };
        FreedMemory.GiveBack();
        if (RaylibWindow.Open(options) is not { } opened) return null;
        var window = new TimedWindow(opened);
        Host.Start(window, new RaylibGpu(), new Speakers(), options.BuildScene, false);
        while (!scene.IsReady) scene.LastFrame = Step(window);
        var (time, bytes) = Measure(window);
        int batches = Frame.Painter.Runs.Length, drawn = Frame.DrawList.Names.Count();
        string notes = scene.Notes == "" ? "" : ", " + scene.Notes;
        if (scene.Subject is { } subject)
        {
            subject.Active = false;
            notes = FormattableString.Invariant($", {Measure(window).Time:F2} ms without it{notes}");
        }
        Host.Stop();
        return FormattableString.Invariant($"{scene.Name,-40} {time:F2} ms, {bytes} bytes, {batches} batches, {drawn} drawn{notes}");
    }

    private static (double Time, long Bytes) Measure(TimedWindow window)
    {
        var times = new double[Measured];
        long bytes = 0;
        for (int frame = -WarmUp; frame < Measured; frame++)
        {
            if (frame == 0) bytes = GC.GetAllocatedBytesForCurrentThread();
            double took = Step(window);
            if (frame >= 0) times[frame] = took;
        }
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        Array.Sort(times);
        return (times[Measured / 2], bytes / Measured);
    }

    private static double Step(TimedWindow window)
    {
        window.Waited = 0;
        double start = ThreadTime.Now;
        Time.NextFrame();
        Frame.Run();
        return ThreadTime.Now - start - window.Waited;
    }

    /// <summary>Leaves out the wait for the next frame.</summary>
    private sealed class TimedWindow(Window inner) : Window
    {
        public double Waited;
        public override Vector2 Size { get => inner.Size; set { } }

        public override void Present()
        {
            double start = ThreadTime.Now;
            inner.Present();
            Waited += ThreadTime.Now - start;
        }

        public override void Close() => inner.Close();
    }
}
