namespace QuayMeadow.Gallery.Test;

/// <summary>A piece of work for a <see cref="JobQueue{T}"/>. The main thread may give it up at any time.</summary>
public abstract class JobItem
{
    private volatile bool m_Abort, m_Started, m_DataReady;

    public bool IsAborted => m_Abort;
    public bool IsStarted => m_Started;
    public bool IsDataReady => m_DataReady;

    /// <summary>On a worker thread. Long work looks at <see cref="IsAborted"/> from time to time and ends early.</summary>
    public abstract void DoWork();

    /// <summary>On the main thread, once the work is done.</summary>
    public virtual void OnFinished() { }

    public void Execute()
    {
        m_Started = true;
        DoWork();
        m_DataReady = true;
    }

    public void AbortJob() => m_Abort = true;

    public void ResetJobState() => (m_Abort, m_Started, m_DataReady) = (false, false, false);
}
