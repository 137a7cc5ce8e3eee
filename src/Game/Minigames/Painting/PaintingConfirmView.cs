/*
 * Previews the canvas and sends it off as "color_save". SetPaintTexture hands over canvas and
 * easel, and Save reads both when the button is pressed. Success closes this view and the painting
 * view; failure lets the player press again.
 */
namespace QuayMeadow.Game;

/// <summary>Shows the picture once more before everybody sees it.</summary>
public sealed class PaintingConfirmView : LayoutBase
{
    private const string Hung = "painting.hung";

    public Node btnYes;
    public RawImage paintTexture;

    private bool is_sending;

    public PaintTexture? sourceTexture { get; private set; }
    public int itemId { get; private set; }

    public override void OnShow()
    {
        // Stays true after a success, so each showing must clear it.
        is_sending = false;
        EventListener.Get(btnYes).onClick = _ => Save();
    }

    /// <param name="canvas">with the picture</param>
    /// <param name="easel">on which it stands</param>
    public void SetPaintTexture(PaintTexture canvas, int easel)
    {
        (sourceTexture, itemId) = (canvas, easel);
        // The preview uses the canvas's own texture, so the canvas must keep it while this is
        // open.
        if (canvas.renderTarget is { } paint) paintTexture.OwnMaterial.Set(PaintTexture.Paint, paint);
    }

    private void Save()
    {
        // Ignores further presses while a request is under way.
        if (is_sending || sourceTexture == null) return;
        is_sending = true;
        Form form = new()
        {
            { "item_id", itemId }, { "map_id", MapManager.Instance.CurMapId }, { "color_content", sourceTexture.GetColorJpgString() },
            { "width", sourceTexture.paintTexWidth }, { "height", sourceTexture.paintTexHeight },
        };
        var close = WhileOpen(() =>
        {
            Hide();
            GUIManager.Instance.HideLayout(LayoutType.PaintingView);
        });
        NetworkManager.Instance.Request("color_save", form, () =>
        {
            close();
            // Outside close, so it does not depend on WhileOpen.
            HUDController.Tell(Hung);
        }, WhileOpen(() => is_sending = false));
    }
}
