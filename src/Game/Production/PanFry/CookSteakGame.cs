namespace QuayMeadow.Game;

/// <summary>A marker swings along a bar until the player stops it.</summary>
public sealed class CookSteakGame(float max_pos, float score_step)
{
    /// <summary>From 0 to the end of the bar.</summary>
    public float current_pos { get; private set; }
    /// <summary>Units of the bar a second.</summary>
    public float move_speed { get; private set; }
    public bool is_play { get; private set; }
    public bool is_forward { get; private set; } = true;

    public void StartPlay(float speed) => (move_speed, is_play, is_forward, current_pos) = (speed, true, true, 0);

    public void Tick(float dt)
    {
        if (!is_play) return;
        current_pos += is_forward ? move_speed * dt : -move_speed * dt;
        if (current_pos > max_pos) (current_pos, is_forward) = (max_pos, false);
        else if (current_pos < 0) (current_pos, is_forward) = (0, true);
    }

    /// <returns>the step of the bar that is nearest</returns>
    public int StopPlay()
    {
        is_play = false;
        return (int)(current_pos / score_step) + (current_pos % score_step > score_step / 2 ? 1 : 0);
    }

    /// <summary>0 to 1.</summary>
    public float GetPosPercent() => current_pos / max_pos;

    public void SetPosPercent(float percent) => current_pos = max_pos * percent;
}
