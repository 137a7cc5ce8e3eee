using QuayMeadow.Engine;
using QuayMeadow.Game.AssetBundles;

namespace QuayMeadow.Game.Tests;

public sealed class WindowKeyTests
{
    /// <summary>They close by themselves, or their button comes with what they show.</summary>
    private static readonly LayoutType[] others =
        [LayoutType.ClaimChestRewardsView, LayoutType.CoopDivisionChangeView, LayoutType.LoadingView];

    [Fact]
    public void Esc_closes_every_window_that_shades_the_map()
    {
        using var game = new GameFixture();
        var stuck = Enum.GetValues<LayoutType>().Except(others).Where(static type =>
        {
            if (AssetBundleManager.LoadAssetSync<Template>("layout", type.ToString())?.Build(Node.Root) is not { } window) return false;
            List<KeyButton> keys = [];
            window.InChildren(keys);
            bool closes = window.InChildren<Shade>() == null || keys.Exists(static it => !it.confirms);
            window.DestroyNow();
            return !closes;
        }).ToList();
        Assert.Equal([], stuck);
    }
}
