/*
 * Runs jobs whose end the test decides: each one waits in DoWork until its Go event is set, so the
 * order of finishing is known. Finished jobs are reported only while Update is called, which
 * Finish does on the test's thread until the job has been reported.
 */
using QuayMeadow.Gallery.Test;

namespace QuayMeadow.Game.Tests;

public sealed class JobQueueTests
{
    [Fact]
    public void Jobs_run_side_by_side_and_are_reported_on_the_owners_thread()
    {
        using var queue = new JobQueue<Job>(2);
        List<string> reported = [];
        // True means that OnFinished ran before this event and on the same thread, as Reporter is
        // 0 until then.
        queue.OnJobFinished += job => reported.Add($"{job.Name} {Environment.CurrentManagedThreadId == job.Reporter}");
        Job a = new("a"), b = new("b"), c = new("c"), given_up = new("x"), broken = new("broken", fails: true);
        foreach (var job in (Job[])[a, b, given_up, broken]) queue.AddJob(job);
        queue.AddJobFromOtherThreads(c);
        given_up.AbortJob();
        // The limit is 2, so a and b are at work and the others wait.
        Assert.Equal(2, queue.CountActiveJobs());

        b.Go.Set();
        Finish(queue, b);
        Assert.Equal(["b True"], reported);
        // With a still holding one place, broken and c have to share the other. The job that
        // throws is not reported, and c still finishes.
        broken.Go.Set();
        c.Go.Set();
        Finish(queue, c);
        a.Go.Set();
        Finish(queue, a);
        Assert.Equal(["b True", "c True", "a True"], reported);
        Assert.False(given_up.IsStarted);

        queue.ShutdownQueue();
        Assert.Throws<InvalidOperationException>(() => queue.AddJob(a));
    }

    /// <summary>
    /// Reporter leaves 0 in OnFinished; after ten seconds without that the test fails.
    /// </summary>
    private static void Finish(JobQueue<Job> queue, Job job) => Assert.True(SpinWait.SpinUntil(() =>
    {
        queue.Update();
        return job.Reporter != 0;
    }, 10_000));

    private sealed class Job(string name, bool fails = false) : JobItem
    {
        public string Name => name;
        public ManualResetEventSlim Go { get; } = new();
        public int Reporter { get; private set; }

        public override void DoWork()
        {
            Go.Wait();
            if (fails) throw new InvalidOperationException("boom");
        }

        public override void OnFinished() => Reporter = Environment.CurrentManagedThreadId;
    }
}
