/*
 * Shows the card of one easel, either as a draft to fill in or, once Data counts it as edited, as
 * a finished card to read. Show opens the view, SetData takes the easel and its design, and
 * Refresh draws everything from Data. Taps on the parts go through Choose to the edit panel or the
 * name window; both write into the draft and post GREETING_CARD_INFO_SET, which leads back to
 * Refresh. Save asks for confirmation once nothing is missing. TakePhoto hides the buttons while
 * the picture is taken, and the view keeps that texture until DropPhoto.
 */
using System.Collections;

namespace QuayMeadow.Game;

/// <summary>A greeting card: the player writes it once, and then everybody reads it.</summary>
public sealed class GreetingCardView : LayoutBase
{
    private const float SlideSeconds = 0.4f, CARD_PANEL_END_X = -470, PreviewSeconds = 0.2f, PreviewScale = 1.2f, BlinkSeconds = 0.15f, Faint = 0.25f;
    private const int Blinks = 3;

    public Node btn_help, btn_save, btn_screen_shot, btn_share_facebook;
    /// <summary>What is no part of a picture of the card.</summary>
    public Node buttons;
    public Node card_rect;
    public Label lbl_title, lbl_username, lbl_date;
    /// <summary>Greeting, four lines, sender.</summary>
    public Label[] lbls_text;
    /// <summary>What is tapped to choose something, in the order of <see cref="GreetingCardContentType"/>, and shines when it is missing.</summary>
    public Image[] parts;
    public RawImage img_icon, img_bg, img_cover, img_corner1, img_corner2, screen_shot_img;
    public Image save_image;
    public GreetingCardEditPanel card_edit_panel;
    public Node screen_shot_panel;

    private BaseGameObjectData easel = null!;
    private GreetingCardConfig design = null!;
    /// <summary>
    /// Set by Refresh before it calls Fill, which reads it to tell a blank in a finished card from
    /// a hint in a draft.
    /// </summary>
    private bool is_written;
    private Texture? photo;

    private static GreetingCardDataManager Data => GreetingCardDataManager.Instance;
    private GreetingCardTemp Draft => Data.GetGreetingCardTempByResourceId(easel.resource_id);

    public static void Show(BaseGameObjectData obj_data) => GUIManager.Instance.ShowLayout<GreetingCardView>(view => view.SetData(obj_data));

    public override void OnShow()
    {
        // it would be in the picture
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        // Closing the view stops TakePhoto halfway, which would leave the buttons hidden for the
        // next showing.
        buttons.Active = true;
        EventListener.Get(btn_help).onClick = static _ => HelpView.Show(UtilsFunc.I18n("greetingcard.ui.help"));
        EventListener.Get(btn_save).onClick = _ => Save();
        EventListener.Get(btn_screen_shot).onClick = _ => StartRoutine(TakePhoto(static () => HUDController.Tell("greetingcard.ui.saveend")));
        EventListener.Get(btn_share_facebook).onClick = _ => StartRoutine(TakePhoto(() => StartRoutine(Data.ShareToFaceBookCor())));
        EventListener.Get(screen_shot_panel).onClick = _ => HidePhoto();
        for (int i = 0; i < parts.Length; i++)
        {
            var part = (GreetingCardContentType)i;
            EventListener.Get(parts[i].Node).onClick = _ => Choose(part);
        }
        Listen(EventConfig.GREETING_CARD_INFO_SET, Refresh);
    }

    public override void OnHide()
    {
        // Stopped first, so that no routine puts up a new photo after the old one is dropped.
        StopRoutines();
        if (!MapManager.Instance.is_current_visit) MainMenuView.Show(false);
        screen_shot_panel.Active = false;
        DropPhoto();
    }

    private void SetData(BaseGameObjectData obj_data)
    {
        easel = obj_data;
        design = GreetingCardDataManager.DesignOf(easel.resource_id);
        foreach (var (picture, name) in ((RawImage, List<string>)[])[(img_bg, design.img_bg), (img_cover, design.img_cover), (img_corner1, design.img_corner1), (img_corner2, design.img_corner2)])
            picture.SetTexture(name);
        lbl_title.Text = UtilsFunc.I18n(design.title);
        card_edit_panel.SetData(easel.resource_id, () => SlidePanel(open: false));
        card_edit_panel.Node.Active = screen_shot_panel.Active = false;
        // An earlier showing may have ended with the card pushed aside. Only X goes back, Y is
        // kept.
        card_rect.Rect!.Anchored = card_rect.Rect.Anchored with { X = 0 };
        Refresh();
    }

    private void Refresh()
    {
        // Without an easel there is nothing to look up, so a message that comes before SetData is
        // passed over.
        if (easel == null) return;
        is_written = Data.IsCardEdited(easel.resource_id);
        // For a draft the range yields 0 to 6, so the array has seven numbers and ends with the
        // picture, which is why Fill looks for it at chosen[^1].
        if (is_written) Fill(Data.RetrieveCardData(easel.resource_id));
        else Fill(([.. Enumerable.Range(0, (int)GreetingCardContentType.Username).Select(part => Draft[(GreetingCardContentType)part])], Markup.Plain(Draft.player_name), GreetingCardDataManager.Today));
        btn_save.Active = btn_help.Active = lbl_title.Node.Parent!.Active = !is_written;
        save_image.SetGreyColor(!Data.AllInfoEdited(easel.resource_id));
        btn_screen_shot.Active = btn_share_facebook.Active = is_written && !MapManager.Instance.is_current_visit;
        foreach (var (place, part) in parts.Index())
        {
            part.HitTarget = !is_written;
            part.Colour = part.Colour with { A = is_written ? 0 : Faint };
            // Greeting, sender, picture and name are always there, lines only as far as the design
            // has them. With LineCount 2, places 1 and 2 show while 3 and 4 do not.
            part.Node.Active = place is 0 or > (int)GreetingCardContentType.Text_04 || place <= design.LineCount;
        }
    }

    private void Fill((int[] Chosen, string Username, string Date) card)
    {
        int[] chosen = card.Chosen;
        for (int part = 0; part < lbls_text.Length; part++)
        {
            // -1 means nothing chosen. An empty array yields 0 here, which would pass for the
            // first sentence, hence the look at its length.
            bool is_empty = chosen.ElementAtOrDefault(part) < 0 || chosen.Length == 0;
            lbls_text[part].Text = is_empty ? is_written ? "" : UtilsFunc.I18n($"greetingcard.ui.part{part}") : UtilsFunc.I18n(design.Choices[part][chosen[part]]);
            lbls_text[part].Colour = lbls_text[part].Colour with { A = is_empty ? 0.7f : 1 };
            bool is_line = part is > 0 and < (int)GreetingCardContentType.Sender;
            lbls_text[part].Node.Active = !is_line || part <= design.LineCount;
        }
        var picture = chosen.Length == 0 ? null : design.icon_list.ElementAtOrDefault(chosen[^1]);
        if (picture == null) img_icon.SetTexture();
        else img_icon.SetTexture(picture.bundle_name, picture.asset_name);
        (lbl_username.Text, lbl_date.Text) = (card.Username, GreetingCardDataManager.DateInWords(card.Date));
    }

    private void Choose(GreetingCardContentType part)
    {
        if (part == GreetingCardContentType.Username)
        {
            GreetingCardNameEditView.Show(Draft);
            return;
        }
        // Sliding open again would start the fade from nothing, so an open panel just changes its
        // list.
        if (!card_edit_panel.Node.Active) SlidePanel(open: true);
        card_edit_panel.Select(part);
    }

    /// <summary>The card makes room for what can be chosen.</summary>
    private void SlidePanel(bool open)
    {
        var panel = card_edit_panel.Node;
        var group = panel.GetOrAdd<CanvasGroup>();
        // Quick taps could leave two movements pulling the same node to different ends, so the
        // running ones are stopped first.
        Tween.Kill(card_rect);
        Tween.Kill(group);
        if (open) (panel.Active, group.Alpha) = (true, 0);
        Tween.AnchoredX(card_rect, open ? CARD_PANEL_END_X : 0, SlideSeconds);
        Tween.Fade(group, open ? 1 : 0, SlideSeconds).OnDone(() => panel.Active = open);
    }

    private void Save()
    {
        if (!Data.AllInfoEdited(easel.resource_id))
        {
            HUDController.Tell("greetingcard.ui.tips03");
            // The parts stand in the order of the enum, so the value of the missing part is its
            // place: Sender is 5 and blinks as parts[5].
            StartRoutine(Blink(parts[(int)Data.NextTypeBlinking(easel.resource_id)]));
            return;
        }
        ConfirmView.Ask(UtilsFunc.I18n("ui.attention"), UtilsFunc.I18n("greetingcard.ui.savedesc"), () => Data.RequestSaveCard(easel, WhileOpen(() =>
        {
            if (card_edit_panel.Node.Active) SlidePanel(open: false);
        })));
    }

    private static IEnumerator Blink(Image part)
    {
        Tween.Kill(part, complete: true);
        float before = part.Colour.A;
        // Each round takes 0.15 s up to full and 0.15 s back, so all three last 0.9 s.
        for (int i = 0; i < Blinks; i++)
        {
            yield return Tween.Fade(part, 1, BlinkSeconds).Ease(Ease.Linear);
            yield return Tween.Fade(part, before, BlinkSeconds).Ease(Ease.Linear);
        }
    }

    private IEnumerator TakePhoto(Action taken)
    {
        // Hidden buttons mean that a photo is under way, so a second one does not start.
        if (!buttons.Active) yield break;
        buttons.Active = false;
        yield return Data.ScreenShotCor(picture =>
        {
            DropPhoto();
            screen_shot_img.Texture = photo = picture;
            ShowPhoto();
            taken();
        });
        buttons.Active = true;
    }

    private void ShowPhoto()
    {
        var group = screen_shot_panel.GetOrAdd<CanvasGroup>();
        screen_shot_panel.Active = true;
        (group.Alpha, screen_shot_img.Node.Scale) = (0, new(PreviewScale));
        Tween.Fade(group, 1, PreviewSeconds);
        Tween.Scale(screen_shot_img.Node, 1, PreviewSeconds);
    }

    private void HidePhoto()
    {
        Tween.Scale(screen_shot_img.Node, PreviewScale, PreviewSeconds);
        // The panel stays active until it has faded out. The texture is kept until the next photo
        // or until the view closes.
        Tween.Fade(screen_shot_panel.GetOrAdd<CanvasGroup>(), 0, PreviewSeconds).OnDone(() => screen_shot_panel.Active = false);
    }

    /// <summary>
    /// The view owns the texture and has to destroy it itself. A second call finds null and does
    /// nothing.
    /// </summary>
    private void DropPhoto()
    {
        photo?.Destroy();
        photo = null;
    }
}
