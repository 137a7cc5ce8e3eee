using Player;

namespace QuayMeadow.Game;

/// <summary>Says over a workshop what an advert would bring it. A tap on it is a tap on the workshop, unless it is workers.</summary>
public sealed class hud_compose_ads : hud_object_info
{
    public Node speed, queue, worker;

    public static hud_compose_ads? Show(BaseGameObject target, AdsUIType type)
    {
        var bubble = HangOver<hud_compose_ads>(nameof(hud_compose_ads), target, type == AdsUIType.Worker ? static () => GemChargeView.Show(GemChargeView.GemCostType.worker) : null);
        if (bubble == null) return null;
        bubble.speed.Active = type == AdsUIType.ComposeSpeed;
        bubble.queue.Active = type == AdsUIType.ComposeQueue;
        bubble.worker.Active = type == AdsUIType.Worker;
        return bubble;
    }
}
