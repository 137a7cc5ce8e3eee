using System.Collections;
using QuayMeadow.Engine;
using QuayMeadow.Game;

namespace QuayMeadow.Desktop;

/// <summary>Plays without a player: goes to the furthest scene that the game reaches by itself, shows a window there and saves a picture.</summary>
internal sealed class Unattended : Component
{
    private const float LongestWait = 60, LongestOpening = 10;

    private static bool hasBegun;

    private Options options = new();
    private bool isLoggedIn;

    /// <summary>Whether it has done what it was asked for.</summary>
    public static bool Succeeded { get; private set; }

    /// <summary>Called for each start of the game, of which the first counts.</summary>
    public static void Begin(Options options)
    {
        if (hasBegun) return;
        hasBegun = true;
        var node = new Node("unattended");
        node.Add(new Unattended { options = options });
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
        bool there = Milestones.IsReached(StartScene.Furthest);
        if (!there) Console.Error.WriteLine($"The {StartScene.Furthest} did not come within {LongestWait} s");
        if (there && options.Show is { } view)
        {
            there = DeveloperLine.Run(view);
            end = Time.Now + LongestOpening;
            while (there && !DeveloperLine.IsShown(view) && Time.Now < end) yield return null;
            if (!DeveloperLine.IsShown(view))
            {
                there = false;
                Console.Error.WriteLine($"{view} does not open");
            }
        }
        if (options.Screenshot == null) yield break;
        if (there)
        {
            // let what slides or fades in come to rest
            yield return Wait.Seconds(1);
            yield return Wait.EndOfFrame;
            Succeeded = Save(options.Screenshot);
        }
        Host.Quit();
    }

    /// <summary>Nobody is there to read the news and the rules, or to log in.</summary>
    private void PlayAlone()
    {
        if (isLoggedIn || !Milestones.IsReached(Milestones.LoginView)) return;
        GUIManager.Instance.HideLayouts([LayoutType.LoginView]);
        if (StartUp.Instance is not { bIsInitOK: true }) return;
        isLoggedIn = true;
        if (options.Show != null)
        {
            StoryDataManager.Instance.is_skip_fte = true;
            // nothing else opens by itself
            ArrivalOffers.Instance.IsQuiet = true;
        }
        DesktopPlatformSDK.LogIn();
    }

    private static bool Save(string file)
    {
        // before the picture, whose copies are no part of the game
        long memory = Environment.WorkingSet;
        if (Capture.Screen() is not { } picture) return false;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
            File.WriteAllBytes(file, picture.ToPng());
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The picture cannot be saved: {error.Message}");
            return false;
        }
        Console.WriteLine($"start-up: {Milestones.Summary}, memory {memory / 1_000_000} MB");
        return true;
    }
}
