namespace QuayMeadow.Game;

/// <summary>A mark under a bar, where so much is reached.</summary>
public sealed class ProgressPointer : Component
{
    public RawImage img_icon;
    public Label lbl_num;

    public void SetData(int mark, int most, string[] icon)
    {
        var rect = Node.Rect!;
        float share = (float)mark / most;
        (rect.AnchorMin, rect.AnchorMax) = (rect.AnchorMin with { X = share }, rect.AnchorMax with { X = share });
        img_icon.SetTexture(icon);
        lbl_num.Text = $"{mark}";
    }
}
