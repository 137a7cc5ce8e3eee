namespace QuayMeadow.Game;

/// <summary>What a Like Sign has to tell its owner.</summary>
public enum PraiseNews { None, Look, Message }

/// <summary>Says that the Like Sign could wear something new, or that somebody has written in the guestbook.</summary>
public sealed class hud_praise_new_tips : hud_object_info
{
    public Node message_btn, praise_btn;

    public static hud_praise_new_tips? Show(BaseGameObject target) => HangOver<hud_praise_new_tips>("hud_praise_new_info", target);

    public static void Open(PraiseNews news) =>
        GUIManager.Instance.ShowLayout(news == PraiseNews.Message ? LayoutType.HomeMessageBoardView : LayoutType.ThumbUpBrandView);

    public void SetType(PraiseNews news) => (message_btn.Active, praise_btn.Active) = (news == PraiseNews.Message, news == PraiseNews.Look);
}
