using System.Runtime.CompilerServices;

namespace QuayMeadow.Game;

/// <summary>A letter in the list. A tap opens it.</summary>
public sealed class MailItem : Component
{
    // PERF: written once for each letter, so that scrolling makes no texts
    private static readonly ConditionalWeakTable<Player.Mail, Words> written = [];

    public Label lbl_title, lbl_time, lbl_content_outline;
    public RawImage img_icon_outline;
    /// <summary>There is something in it, or it has not been read.</summary>
    public Node obj_reward, obj_red_node;
    /// <summary>Takes a code along, to where an advert leads.</summary>
    public Node btn_copy;

    private Player.Mail? _info;

    public void SetData(Player.Mail mail)
    {
        obj_reward.Active = mail.Unrewarded();
        obj_red_node.Active = !obj_reward.Active && !mail.IsRead();
        if (_info == mail) return;
        _info = mail;
        if (!written.TryGetValue(mail, out var words)) written.Add(mail, words = Write(mail));
        (lbl_title.Text, lbl_time.Text, lbl_content_outline.Text) = (words.Title, words.Date, words.Outline);
        img_icon_outline.SetTexture(words.Icon);
        btn_copy.Active = mail.IsAdvert;
    }

    protected override void OnCreate()
    {
        EventListener.Get(Node).onClick = _ => Open();
        EventListener.Get(btn_copy).onClick = _ => PlatformManager.Instance.PlatformSDK.CopyToClipBoard(_info!.Content);
    }

    private void Open()
    {
        if (_info is not { } mail) return;
        mail.Read();
        if (mail.IsAdvert)
        {
            if (GlobalConfig.GetRow("mail_advert_url")?.value is { Length: > 0 } page) Host.OpenUrl(page);
            return;
        }
        MailDetailsView.Show(mail.Id);
        GUIManager.Instance.HideLayout(LayoutType.MailView);
    }

    private Words Write(Player.Mail mail)
    {
        lbl_content_outline.SetTextWithEllipsis(UtilsFunc.I18n(mail.Outline, UtilsFunc.I18n(mail.Content)));
        return new(UtilsFunc.I18n(mail.Title), UtilsFunc.GetDateString(mail.StartTime, false), lbl_content_outline.Text, mail.GetOutlineIcon());
    }

    private sealed record Words(string Title, string Date, string Outline, string[] Icon);
}
