/*
 * Hands jobs to a fixed set of threads and reports the finished ones on the thread that calls
 * Update. A worker moves from m_Threads to m_Active with its job, and back once the job is ready
 * or aborted. These collections and m_Jobs have no lock and belong to the owner's thread; other
 * threads hand in work through m_NewJobs, which is locked.
 */
using QuayMeadow.Engine;

namespace QuayMeadow.Gallery.Test;

/// <summary>Runs jobs on a fixed number of threads. Its owner calls <see cref="Update"/> once a frame and hears there which are done.</summary>
public sealed class JobQueue<T> : IDisposable where T : JobItem
{
    private readonly Stack<ThreadItem> m_Threads = [];
    private readonly List<ThreadItem> m_Active = [];
    private readonly Queue<T> m_Jobs = [];
    private readonly Queue<T> m_NewJobs = [];
    private volatile bool stopped;

    /// <param name="aThreadCount">one at least</param>
    public JobQueue(int aThreadCount)
    {
        for (int i = 0; i < Math.Max(1, aThreadCount); i++) m_Threads.Push(new ThreadItem());
    }

    /// <summary>
    /// Raised within Update, after the job's own OnFinished; aborted jobs are not reported.
    /// </summary>
    public event Action<T>? OnJobFinished;

    public int CountActiveJobs() => m_Active.Count;

    public void AddJob(T? aJob)
    {
        RefuseWhenStopped();
        if (aJob == null) return;
        m_Jobs.Enqueue(aJob);
        ProcessJobQueue();
    }

    /// <summary>It starts with the next <see cref="Update"/>.</summary>
    public void AddJobFromOtherThreads(T aJob)
    {
        lock (m_NewJobs)
        {
            RefuseWhenStopped();
            m_NewJobs.Enqueue(aJob);
        }
    }

    public void Update()
    {
        // Checking first frees workers, so waiting jobs can start in the same call.
        CheckActiveJobs();
        ProcessJobQueue();
    }

    /// <summary>Gives up every job, begun or waiting.</summary>
    public void ShutdownQueue()
    {
        stopped = true;
        foreach (var worker in m_Active.Concat(m_Threads)) worker.Abort();
        foreach (var job in m_Jobs) job.AbortJob();
        m_Active.Clear();
        m_Threads.Clear();
        m_Jobs.Clear();
    }

    public void Dispose() => ShutdownQueue();

    private void ProcessJobQueue()
    {
        lock (m_NewJobs)
            while (m_NewJobs.TryDequeue(out var job)) m_Jobs.Enqueue(job);
        while (m_Threads.Count > 0 && m_Jobs.TryDequeue(out var job))
        {
            // Dropped before a worker is taken; StartJob would reset the abort flag and run the
            // job after all.
            if (job.IsAborted) continue;
            var worker = m_Threads.Pop();
            worker.StartJob(job);
            m_Active.Add(worker);
        }
    }

    /// <summary>Newest first.</summary>
    private void CheckActiveJobs()
    {
        // Going backwards, RemoveAt shifts only entries already seen, and workers that a handler
        // adds land behind the index.
        for (int i = m_Active.Count - 1; i >= 0; i--)
        {
            var worker = m_Active[i];
            var job = worker.Data!;
            if (!job.IsAborted && !job.IsDataReady) continue;
            m_Active.RemoveAt(i);
            // The worker is given back before the handlers run, so a job added there can use it at
            // once.
            m_Threads.Push(worker);
            if (job.IsAborted) continue;
            job.OnFinished();
            OnJobFinished?.Invoke(job);
            // A handler may have shut the queue down, which empties m_Active and leaves the index
            // pointing at nothing.
            if (stopped) return;
        }
    }

    private void RefuseWhenStopped()
    {
        if (stopped) throw new InvalidOperationException("AddJob not allowed. JobQueue has already been shutdown");
    }

    private sealed class ThreadItem
    {
        private readonly AutoResetEvent m_Event = new(false);
        private volatile bool m_Abort;
        private volatile T? data;

        public ThreadItem() => new Thread(Run) { IsBackground = true, Name = "job" }.Start();

        public T? Data => data;

        public void StartJob(T aJob)
        {
            // The signal comes last, so the thread wakes to a job that is reset and in place.
            aJob.ResetJobState();
            data = aJob;
            m_Event.Set();
        }

        public void Abort()
        {
            // The flag is set before the signal, so a waiting thread wakes, sees it and leaves its
            // loop.
            m_Abort = true;
            data?.AbortJob();
            m_Event.Set();
        }

        private void Run()
        {
            while (m_Event.WaitOne() && !m_Abort)
            {
                var job = data!;
                try { job.Execute(); }
                catch (Exception e)
                {
                    // After an exception IsDataReady stays false; only the abort flag lets
                    // CheckActiveJobs give the worker back.
                    Log.Error(e, job);
                    job.AbortJob();    // nobody waits for it any more
                }
            }
            m_Event.Dispose();
        }
    }
}
