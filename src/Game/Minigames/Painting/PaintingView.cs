namespace QuayMeadow.Game;

/// <summary>A drawing on an easel, which the player fills with colours. Whoever goes away finds it as they have left it, on any easel.</summary>
public sealed class PaintingView : LayoutBase
{
    private const string PaintingContentSaveKey = "PaintingContent";

    // swatches: what the panel mixes, what the player begins with, and what the canvas is without paint
    private const int Own = 0, First = 1, Blank = 9;

    public PaintTexture paintTexture;
    public PSColorPanel colorPanel;
    public Node btnReset, btnSubmit, btnUndo, btnClose, btnHelp, bgMask;
    public Image[] imgPickColors;
    public Toggle[] tglPickColors;

    /// <summary>Of the canvas, and of the brush, in texels.</summary>
    public int paintTextureWidth = 100, paintRadius = 10;

    /// <summary>The easel, on its map.</summary>
    public int itemId { get; set; }

    public override void OnShow()
    {
        for (int i = 0; i < tglPickColors.Length; i++)
        {
            int swatch = i;
            // also while the lesson waits for something else
            tglPickColors[i].Changed = on => { if (on) paintTexture.curPaintColor = imgPickColors[swatch].Colour; };
            EventListener.Get(tglPickColors[i].Node).onClick = static _ => SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.brush);
        }

        EventListener.Get(btnClose).onClick = EventListener.Get(bgMask).onClick = static _ => GUIManager.Instance.ShowLayout(LayoutType.PaintingQuitView);
        EventListener.Get(btnSubmit).onClick = _ =>
        {
            if (paintTexture.IsAll(imgPickColors[Blank].Colour)) HUDController.Tell("painting.blank");
            else GUIManager.Instance.ShowLayout<PaintingConfirmView>(view => view.SetPaintTexture(paintTexture, itemId));
        };
        EventListener.Get(btnReset).onClick = _ => GUIManager.Instance.ShowLayout<PaintingResetView>(view => view.OnReset = Reset);
        EventListener.Get(btnUndo).onClick = _ => paintTexture.Undo();
        EventListener.Get(btnHelp).onClick = static _ => GUIManager.Instance.ShowLayout(LayoutType.PaintingHelpView);

        (paintTexture.paintTexWidth, paintTexture.radius) = (paintTextureWidth, paintRadius);
        paintTexture.Init();
        if (!paintTexture.InitFromJpgString(UtilsFunc.GetString(PaintingContentSaveKey))) Reset();

        var (hue, saturation, brightness) = Hsv.Of(imgPickColors[Own].Colour);
        colorPanel.OnColorChanged = null;
        colorPanel.SetColor(hue, saturation, brightness);
        colorPanel.OnColorChanged = colour =>
        {
            if (tglPickColors[Own].On) paintTexture.curPaintColor = colour;
        };
        // who mixes a colour wants to paint with it
        EventListener.Get(colorPanel.Node).onPress = (_, pressed) => tglPickColors[Own].On |= pressed;
        tglPickColors[First].On = true;
    }

    public override void OnHide()
    {
        UtilsFunc.SetString(PaintingContentSaveKey, paintTexture.GetColorJpgString());
        paintTexture.Destory();
    }

    public void Reset()
    {
        paintTexture.ClearColor(imgPickColors[Blank].Colour);
        paintTexture.ClearRecord();
    }
}
