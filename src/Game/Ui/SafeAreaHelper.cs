namespace QuayMeadow.Game;

/// <summary>Keeps a panel between the left and right border of the part of the screen that nothing covers.</summary>
public sealed class SafeAreaHelper : Component
{
    public Node trans;
    [Unbound] public RectF LastSafeArea;

    public void RefreshSafeArea()
    {
        var area = Host.SafeArea;
        if (area == LastSafeArea) return;
        LastSafeArea = area;
        float width = Host.ScreenSize.X;
        trans.Rect!.AnchorMin = new(area.X / width, 0);
        trans.Rect.AnchorMax = new(area.Right / width, 1);
    }

    protected override void OnStart() => RefreshSafeArea();
    protected override void OnUpdate() => RefreshSafeArea();
}
