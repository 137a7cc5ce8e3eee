/*
 * Fills an open letter from a mail and keeps its remaining time current. SetData writes the texts,
 * the picture and the reward, then shows or hides the time and calls CountDown. CountDown can also
 * be called alone, and then it renews just the time. It relies on SetData having run for the same
 * mail, because it looks at obj_left_time_root to know whether there is a time to show.
 */
namespace QuayMeadow.Game;

/// <summary>An open letter. Each look that letters can have is one of these.</summary>
public sealed class MailSheet : Component
{
    public RawImage img_desc;
    public Label lbl_title, lbl_title_paragraph, lbl_content;
    /// <summary>To what the letter is about.</summary>
    public Node btn_goto;
    public Node obj_left_time_root;
    public Label lbl_left_time;
    public Node obj_reward_root;
    public Label lbl_reward_name, lbl_reward_num;
    public RawImage img_reward;
    public PressFeel btn_claim_reward;
    public Label lbl_btn_claim;

    public void SetData(Player.Mail mail)
    {
        lbl_title.Text = UtilsFunc.I18n(mail.Title);
        lbl_title_paragraph.Text = UtilsFunc.I18n(mail.TitleParagraph);
        lbl_content.Text = UtilsFunc.I18n(mail.Content);
        img_desc.SetTexture(mail.GetDescImage());
        btn_goto.Active = mail.LeadsOn;
        obj_reward_root.Active = mail.HasReward;
        if (mail.HasReward)
        {
            var item = new BagItemData(mail.RewardId);
            lbl_reward_name.Text = item.Name;
            lbl_reward_num.Text = $"{mail.RewardNum}";
            img_reward.SetTexture(item.icon);
            btn_claim_reward.face.Get<Image>()!.SetGreyColor(mail.IsGet != 0);
            lbl_btn_claim.Text = UtilsFunc.I18n(mail.IsGet != 0 ? "key:claimed" : "key:claim");
        }
        obj_left_time_root.Active = mail.ShowCountDown == 1;
        CountDown(mail);
    }

    public void CountDown(Player.Mail mail)
    {
        if (!obj_left_time_root.Active) return;
        // Both times are in seconds. With EndTime 1000, server time 940 gives 60, 1000 still shows
        // a timer of 0, and 1001 gives -1 and the text for the end.
        long left = mail.EndTime - TimeManager.Instance.GetServerTime();
        lbl_left_time.Text = left < 0 ? UtilsFunc.I18n("key:end") : UtilsFunc.formatH2M2S2Timer((int)left);
    }
}
