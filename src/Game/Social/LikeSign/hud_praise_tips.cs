/*
 * Hangs a bubble over the chosen sign, with one button for the guestbook and one for the looks.
 * Pressing elsewhere or taking a button calls BuildPraiseGameObject.Leave, which drops the choice
 * that keeps the bubble up.
 */
namespace QuayMeadow.Game;

/// <summary>Where a Like Sign leads: to the guestbook, and its owner to the looks of the sign.</summary>
public sealed class hud_praise_tips : hud_object_info
{
    public Node message_btn, praise_btn;

    protected override bool IsKeptBelowMenu => true;

    public static hud_praise_tips? Show(BaseGameObject target)
    {
        var bubble = HangOver<hud_praise_tips>("hud_praise_info", target, static () => { });
        // HangOver may return null, and then there is nothing to fill.
        bubble?.SetData();
        return bubble;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventConfig.EVENT_UI_DOWN, static press => { if (IsElsewhere<hud_praise_tips>(press)) BuildPraiseGameObject.Leave(); });
    }

    private void SetData()
    {
        // Guests get the guestbook only.
        praise_btn.Active = !MapManager.Instance.is_current_visit;
        EventListener.Get(message_btn).onClick = static _ => Open(PraiseNews.Message);
        EventListener.Get(praise_btn).onClick = static _ => Open(PraiseNews.Look);
    }

    private static void Open(PraiseNews way)
    {
        // The choice is dropped first, so the sign is no longer chosen when the layout opens.
        BuildPraiseGameObject.Leave();
        hud_praise_new_tips.Open(way);
    }
}
