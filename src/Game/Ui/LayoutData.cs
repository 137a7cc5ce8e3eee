namespace QuayMeadow.Game;

/// <summary>Where a view comes from, and the view itself while it is open.</summary>
public sealed class LayoutData(LayoutType type, string bundle, string asset)
{
    private LayoutBase? layout_instance;

    public readonly LayoutType layout_type = type;
    public readonly string bundle_name = bundle, asset_name = asset;

    /// <summary>Null while it is not open.</summary>
    public LayoutBase? LayoutIntance() => layout_instance.Alive() ? layout_instance : null;
    public void SetLayoutInstance(LayoutBase? view) => layout_instance = view;
}
