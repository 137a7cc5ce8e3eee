using Player;

namespace QuayMeadow.Game;

/// <summary>How much is left of the time in which an advert is offered.</summary>
public sealed class SliderEffect : Component
{
    public Slider? slider;

    private Action<float>? action;
    private int action_time, duration_time;

    /// <param name="ads_type">where it is offered</param>
    /// <param name="action">gets the share that is left, 0 to 1, in every frame</param>
    public void SetData(AdsUIType ads_type, Action<float>? action)
    {
        var offer = AdsDataManager.Instance.GetAdsByType(ads_type);
        (action_time, duration_time, this.action) = offer == null ? (0, 0, null) : (offer.action_time, offer.duration_time, action);
    }

    public void SetValue(float value) => slider?.Value = value;

    protected override void OnUpdate()
    {
        // a float of the clock itself would be minutes off
        float passed = (float)(TimeManager.Instance.GetServerTimeMS() / 1000d - action_time);
        float left = duration_time == 0 ? 0 : 1 - Math.Clamp(passed / duration_time, 0, 1);
        SetValue(left);
        action?.Invoke(left);
    }
}
