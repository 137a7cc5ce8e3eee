/*
 * Runs an idle background thread beside a routine and an update that both speak through Notes. The
 * thread shares only the event "over" with the component, and setting it on destroy or quit ends
 * the thread.
 */
using System.Collections;
using QuayMeadow.Engine;

namespace QuayMeadow.Gallery.Test;

/// <summary>A thread that does nothing for long, beside a game that goes on all the same.</summary>
public sealed class TestThread : Component
{
    private const int Frames = 100, Nap = 100;

    private readonly ManualResetEventSlim over = new();

    protected override void OnStart()
    {
        // Wait gives false after 100 milliseconds and the loop goes round; once the event is set
        // it gives true.
        new Thread(() => { while (!over.Wait(Nap)) { } }) { IsBackground = true, Name = "test" }.Start();
        StartRoutine(Work());
    }

    protected override void OnUpdate() => Notes.Say("Main Thread Update");

    protected override void OnDestroy() => over.Set();
    protected override void OnQuit() => over.Set();

    private static IEnumerator Work()
    {
        for (int i = 0; i < Frames; i++)
        {
            Notes.Say("Work Coroutine Update!");
            yield return new TestIEnumerator();
            yield return null;
        }
    }
}
