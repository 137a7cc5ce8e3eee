/*
 * Tick takes a timer through its delay, first call and repeats, and returns true once it has
 * ended, so that TimerManager drops it.
 */
namespace QuayMeadow.Game;

/// <summary>One call of the timer service.</summary>
public sealed class Timer(int id, float interval, float delayTime, int triggerTimes, float duration)
{
    public readonly int id = id;
    public bool markToDelete;
    public TimerManager.OnBeginTimerDelegate? OnBeginCallBack;
    public TimerManager.OnEndTimerDelegate? OnEndCallBack;
    public TimerManager.TimerTickDelegate? OnTick;

    private bool started;
    private int remainTimes;
    private float delayRemainTime = delayTime, elapsedTime, wholeTime;

    /// <summary>Moves on; true once it has ended.</summary>
    public bool Tick(float dt)
    {
        if (markToDelete) return End();
        if (!started)
        {
            // Tested before the subtraction, so the start comes in the frame after the delay runs
            // out: with 0.1 and frames of 0.06, in the third.
            if (delayRemainTime <= 0) return Start();
            delayRemainTime -= dt;
            return false;
        }
        if (duration > 0 && (wholeTime += dt) > duration) return End();
        elapsedTime += dt;
        if (elapsedTime < interval) return false;
        float passed = elapsedTime;
        // The surplus is dropped: interval 1 at frames of 0.4 gives calls 1.2 apart.
        elapsedTime = 0;
        return Call(passed);
    }

    public bool End()
    {
        started = false;
        OnEndCallBack?.Invoke();
        return true;
    }

    private bool Start()
    {
        started = true;
        remainTimes = triggerTimes;
        OnBeginCallBack?.Invoke();
        return Call(0);
    }

    private bool Call(float passed)
    {
        remainTimes--;
        OnTick?.Invoke(passed);
        // With triggerTimes 0 the count just falls below zero and never ends the timer; with 3 the
        // third call does.
        return triggerTimes >= 1 && remainTimes < 1 && End();
    }
}
