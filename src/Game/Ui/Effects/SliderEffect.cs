using Player;

namespace QuayMeadow.Game;

/// <summary>How much is left of the time in which an advert is offered.</summary>
public sealed class SliderEffect : Component
{
    public Slider? slider;

    private Action<float>? action;
    private AdsItem? offer;

    /// <param name="ads_type">where it is offered</param>
    /// <param name="action">gets the share that is left, 0 to 1, in every frame</param>
    public void SetData(AdsUIType ads_type, Action<float>? action)
    {
        offer = AdsDataManager.Instance.GetAdsByType(ads_type);
        this.action = offer == null ? null : action;
    }

    public void SetValue(float value) => slider?.Value = value;

    protected override void OnUpdate()
    {
        // a float of the clock itself would be minutes off
        float passed = offer == null ? 0 : (float)(TimeManager.Instance.GetServerTimeMS() / 1000d - offer.action_time);
        float left = offer is { duration_time: > 0 } && passed >= 0 ? 1 - Math.Min(passed / offer.duration_time, 1) : 0;
        SetValue(left);
        action?.Invoke(left);
    }
}
