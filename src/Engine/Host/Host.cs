using System.Diagnostics;
using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>How a program that uses the engine starts.</summary>
public sealed record HostOptions
{
    public required string Title { get; init; }
    public int Width { get; init; } = 1280;
    public int Height { get; init; } = 720;

    /// <summary>Builds the first scene; called again at each restart.</summary>
    public required Action BuildScene { get; init; }
}

/// <summary>The running program: its window, its frames and what it asks of the machine.</summary>
public static class Host
{
    private static Action buildScene = static () => { };
    private static bool sceneWanted, quitting, inWindow;

    public static Vector2 ScreenSize => Screen.Size;
    /// <summary>The part of the screen that nothing covers: here always the whole window.</summary>
    public static RectF SafeArea => new(0, 0, Screen.Size.X, Screen.Size.Y);
    public static string Language => SystemLanguage.Current;
    public static string Clipboard { get => Window.Current.Clipboard; set => Window.Current.Clipboard = value; }
    /// <summary>The words on the window's frame and in the task bar.</summary>
    public static string Title { get => Window.Current.Title; set => Window.Current.Title = value; }

    /// <summary>Runs until the window is closed.</summary>
    public static void Run(HostOptions options)
    {
        FreedMemory.GiveBack();
        Task.Run(Typesetter.WarmUp);
        var window = RaylibWindow.Open(options);
        Start(window, new RaylibGpu(), new RaylibSpeakers(), options.BuildScene, false);
        while (!quitting && !window.WantsToClose)
        {
            Time.NextFrame();
            Frame.Run(seen: !window.Minimised);
        }
        Stop();
    }

    public static void Quit() => quitting = true;

    /// <summary>Destroys all that is not kept, with its routines and tweens, at the end of the frame, and builds the first scene again.</summary>
    public static void LoadScene() => sceneWanted = true;

    public static void KeepOnLoad(Node node)
    {
        if (node.Parent != Node.Root) node.SetParent(Node.Root);
        Scene.Keep(node);
    }

    /// <summary>Shows a web page. Anything but http and https is refused: on a desktop it could start a program.</summary>
    public static void OpenUrl(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var url) || url.Scheme is not ("http" or "https"))
        {
            Log.Warning($"{address} is no web address");
            return;
        }
        try { Process.Start(new ProcessStartInfo(url.AbsoluteUri) { UseShellExecute = true })?.Dispose(); }
        catch (Exception e) { Log.Warning($"No browser for {url}: {e.Message}"); }
    }

    /// <summary>Frees what a change of scenes has left behind, while the player sees nothing move: else a later frame would have to.</summary>
    public static void CollectGarbage()
    {
        if (!inWindow) return;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Gpu.Current.ForgetUnseen();
    }

    /// <summary>Brings all pictures that were asked for to the screen's memory, while something still covers the new scene: else its things would appear one by one.</summary>
    public static void FinishPictures()
    {
        if (inWindow) BundlePixels.HandOver(Gpu.Current, all: true);
    }

    internal static void Start(Window window, Gpu gpu, Speakers speakers, Action build, bool byHand)
    {
        Window.Current = window;
        Gpu.Current = gpu;
        Speakers.Current = speakers;
        buildScene = build;
        sceneWanted = false;
        quitting = false;
        inWindow = !byHand;
        Time.Start(byHand);
        Screen.Resize(window.Size);
        Guard.Run(buildScene);
    }

    internal static void Stop()
    {
        Scene.Tell(static it => it.Quitting());
        Prefs.Save();
        Frame.Reset();
        Speakers.Current.Close();
        Window.Current.Close();
        Window.Current = new Window();
        Gpu.Current = new Gpu();
        Speakers.Current = new Speakers();
    }

    /// <summary>Loads the scene that was asked for in this frame.</summary>
    internal static void LoadWantedScene()
    {
        if (!sceneWanted) return;
        sceneWanted = false;
        Scene.Clear();
        Time.SceneLoaded();
        Guard.Run(buildScene);
    }
}
