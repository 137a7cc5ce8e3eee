/*
 * Saves one picture without a player. Take puts the component on a node that outlives scene
 * changes; its routine checks each frame how far the game has come, logs in by itself, and saves
 * once the furthest scene is there or gives up after the longest wait. Both ways end the game, and
 * Taken tells whether a file was written.
 */
using System.Collections;
using System.Diagnostics;
using QuayMeadow.Engine;
using QuayMeadow.Game;

namespace QuayMeadow.Desktop;

/// <summary>Waits for the furthest scene that the game reaches by itself, saves its picture and ends the game.</summary>
internal sealed class Screenshot : Component
{
    private const float LongestWait = 60;

    private string file = "";
    private bool isLoggedIn;

    public static bool Waits { get; private set; }
    public static bool Taken { get; private set; }

    public static void Take(string file)
    {
        Waits = true;
        var node = new Node("screenshot");
        node.Add(new Screenshot { file = file });
        Host.KeepOnLoad(node);
    }

    protected override void OnStart() => StartRoutine(Run());

    private IEnumerator Run()
    {
        double end = Time.Now + LongestWait;
        while (!Milestones.IsReached(StartScene.Furthest) && Time.Now < end)
        {
            PlayAlone();
            yield return null;
        }
        // Asked again, because the loop also ends when the time is up.
        if (Milestones.IsReached(StartScene.Furthest))
        {
            // let what slides or fades in come to rest
            yield return Wait.Seconds(1);
            yield return Wait.EndOfFrame;
            Save();
        }
        else Console.Error.WriteLine($"The {StartScene.Furthest} did not come within {LongestWait} s");
        Host.Quit();
    }

    /// <summary>Nobody is there to read the news and the rules, or to log in.</summary>
    private void PlayAlone()
    {
        if (isLoggedIn || !Milestones.IsReached(Milestones.LoginView)) return;
        GUIManager.Instance.HideLayouts([LayoutType.LoginView]);
        // Until start-up is ready isLoggedIn stays false, so the next frame hides the windows
        // again and asks once more.
        if (StartUp.Instance is not { bIsInitOK: true }) return;
        isLoggedIn = true;
        DesktopPlatformSDK.LogIn();
    }

    private void Save()
    {
        // Without a picture Taken stays false, as it does when writing fails.
        if (Capture.Screen() is not { } picture) return;
        try
        {
            // For a bare name such as a.png the directory name is empty, which CreateDirectory
            // refuses; the full path gives the current folder.
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
            File.WriteAllBytes(file, picture.ToPng());
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The picture cannot be saved: {error.Message}");
            return;
        }
        Taken = true;
        using var process = Process.GetCurrentProcess();
        Console.WriteLine($"start-up: {Milestones.Summary}, memory {process.WorkingSet64 / 1_000_000} MB");
    }
}
