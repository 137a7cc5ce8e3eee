namespace QuayMeadow.Game;

/// <summary>Delayed and repeating calls by number, moved on once a frame.</summary>
public sealed class TimerManager
{
    public delegate void TimerTickDelegate(float dt);
    public delegate void OnBeginTimerDelegate();
    public delegate void OnEndTimerDelegate();

    // never starts anew: a number kept over a restart must not meet another timer
    private static int timerIndex;
    private readonly List<Timer> timerList = [];

    public static TimerManager Instance { get; } = new();

    /// <param name="interval">seconds between calls</param>
    /// <param name="triggerTimes">number of calls, the first included; 0 for no limit</param>
    /// <param name="duration">seconds that it lives after its start; 0 for no limit</param>
    /// <returns>the number to destroy it by</returns>
    public int StartTimer(TimerTickDelegate? tickFunc, float interval, float delayTime, int triggerTimes, float duration, OnBeginTimerDelegate? beginFunc, OnEndTimerDelegate? endFunc)
    {
        timerList.Add(new Timer(++timerIndex, interval, delayTime, triggerTimes, duration) { OnTick = tickFunc, OnBeginCallBack = beginFunc, OnEndCallBack = endFunc });
        return timerIndex;
    }

    /// <summary>One call, in the first frame after the delay is used up.</summary>
    public int DelayCallFunc(TimerTickDelegate tickFunc, float delayTime) => StartTimer(tickFunc, 0, delayTime, 1, 0, null, null);

    /// <summary>A call in the next frame and then one every interval, for a time or for ever.</summary>
    public int RepeatCallFunc(TimerTickDelegate tickFunc, float interval, float duration = 0, OnBeginTimerDelegate? beginFunc = null, OnEndTimerDelegate? endFunc = null) =>
        StartTimer(tickFunc, interval, 0, 0, duration, beginFunc, endFunc);

    /// <summary>The timer ends in its next frame, and says so to its end call.</summary>
    public void DestroyTimer(int id)
    {
        foreach (var timer in timerList)
            if (timer.id == id) timer.markToDelete = true;
    }

    public void Tick(float dt)
    {
        // newest first; those that a call starts lie behind the walk and wait for the next frame
        for (int i = timerList.Count - 1; i >= 0; i--)
        {
            var timer = timerList[i];
            bool ended;
            try { ended = timer.Tick(dt); }
            catch (Exception e)
            {
                Logger.LogError(e, timer.OnTick?.Method);
                ended = true;
            }
            if (ended) timerList.RemoveAt(i);
        }
    }

    public void Destroy()
    {
        for (int i = 0; i < timerList.Count; i++) Guard.Run(timerList[i], static it => it.End());
        timerList.Clear();
    }
}
