/*
 * Shows one letter on the sheet that its layout number asks for, and lets the player claim the
 * reward or follow the letter. Only the id is kept, and the letter is looked up anew for each use,
 * so every step must cope with its being gone. A claim runs from the tap through the server's
 * answer to an animation, after which the gold or gem counter rises.
 */
namespace QuayMeadow.Game;

/// <summary>A letter, and what is in it.</summary>
public sealed class MailDetailsView : LayoutBase
{
    public Node btn_back;
    public MailSheet[] detail_layouts;

    private int mail_id;
    private bool is_claiming;
    private DelayedCall? ticking;

    /// <summary>Null when it has run out.</summary>
    private Player.Mail? Mail => MailDataManager.Instance.GetMail(mail_id);

    public static void Show(int mail_id) => GUIManager.Instance.ShowLayout<MailDetailsView>(view => view.SetData(mail_id));

    public override void OnShow()
    {
        EventListener.Get(btn_back).onClick = _ => GoBack();
        foreach (var sheet in detail_layouts)
        {
            EventListener.Get(sheet.btn_goto).onClick = _ => Goto();
            EventListener.Get(sheet.btn_claim_reward.Node).onClick = _ => Claim(sheet.img_reward.Node);
        }
        is_claiming = false;
        // Runs each second until OnHide cancels it, and skips the beat if the letter is gone.
        ticking = Every(1, () => { if (Mail is { } mail) SheetOf(mail).CountDown(mail); });
    }

    public override void OnHide() => ticking?.Cancel();

    public void SetData(int id)
    {
        mail_id = id;
        Refresh();
    }

    private void Refresh()
    {
        // Also reached after a claim, when the letter may have been removed meanwhile.
        if (Mail is not { } mail)
        {
            Hide();
            return;
        }
        // SheetOf clamps the number: with three sheets, layout 0 gives the first and layout 5 the
        // third.
        foreach (var sheet in detail_layouts) sheet.Node.Active = sheet == SheetOf(mail);
        SheetOf(mail).SetData(mail);
    }

    private void GoBack()
    {
        Hide();
        MailView.Show(MailView.TglType.Mail);
    }

    private void Goto()
    {
        Hide();
        // Hiding leaves mail_id in place, so the letter can still be found.
        if (Mail is { } mail) MailDataManager.Instance.Goto(mail);
    }

    private void Claim(Node reward)
    {
        if (Input.IsSecondClick || is_claiming || Mail is not { } mail) return;
        if (!mail.Unrewarded())
        {
            HUDController.Tell("key:alclaimed");
            return;
        }
        // Set before the request and cleared by either answer, so further taps in between send no
        // second claim.
        is_claiming = true;
        NetworkManager.Instance.Request("mail_claim", new() { { "id", mail.Id } }, () =>
        {
            is_claiming = false;
            SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.general_confirm);
            // Uses the letter captured at the tap, so the gain is shown even if the list has
            // dropped it.
            UIItemAnimationManager.Instance.PlayClaimItemAnim(new(mail.RewardId), UIItemAnimationManager.PlaceOf(reward), () => ShowGain(mail), is_prize: true);
            // The player may have closed the view while the request ran.
            if (isShow) Refresh();
        }, () => is_claiming = false);
    }

    /// <summary>The counters have waited for what flies to them.</summary>
    private static void ShowGain(Player.Mail mail)
    {
        // Other rewards leave both counters alone.
        if (mail.RewardId == ItemIds.Gold) PlayerDataManager.Instance.ChangeGold(mail.RewardNum);
        else if (mail.RewardId == ItemIds.Gem) PlayerDataManager.Instance.ChangeGem(mail.RewardNum);
    }

    /// <summary>A letter that asks for a look that does not exist gets the nearest.</summary>
    private MailSheet SheetOf(Player.Mail mail) => detail_layouts[Math.Clamp(mail.Layout, 1, detail_layouts.Length) - 1];
}
