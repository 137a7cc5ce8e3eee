using Player;

namespace QuayMeadow.Game;

/// <summary>Says over a workshop what an advert would bring it. A tap on it is a tap on the workshop.</summary>
public sealed class hud_compose_ads : hud_object_info
{
    public Node speed, queue, worker;

    public static hud_compose_ads? Show(BaseGameObject target, AdsUIType type)
    {
        var bubble = Take<hud_compose_ads>(nameof(hud_compose_ads), GUIManager.Instance.HUDController.MapSigns);
        bubble?.SetData(target, type);
        return bubble;
    }

    public void SetData(BaseGameObject target, AdsUIType type)
    {
        speed.Active = type == AdsUIType.ComposeSpeed;
        queue.Active = type == AdsUIType.ComposeQueue;
        worker.Active = type == AdsUIType.Worker;
        EventListener.Get(Node).onClick = _ =>
        {
            if (type == AdsUIType.Worker) GemChargeView.Show(GemChargeView.GemCostType.worker);
            else target.OnClick();
        };
        UpdatePosition(target.Data);
        Node.Scale = new(1, 0);
        Unfold();
    }

    public override void Hide() => Fold();
}
