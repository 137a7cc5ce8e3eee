/*
 * Places a background and a few models in the world, and lets pages place models of their own by
 * the same method.
 */
using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Game.AssetBundles;

namespace QuayMeadow.Gallery;

/// <summary>A piece of the home island behind all pages.</summary>
internal static class Island
{
    public const string Mill = "b20003";

    // the farther ones first
    private static readonly (string Model, Vector2 Place)[] things =
    [
        ("r30013", new(-6, 2.7f)), ("r30012", new(-8.6f, 2)), ("r30014", new(4.4f, 1.2f)), ("r30021", new(-7.8f, -0.2f)),
        (Mill, new(-3.65f, -0.5f)), ("r30003", new(-5.4f, -1)), ("r30060", new(-6.7f, -1.7f)), ("r30011", new(0.6f, -2.2f)),
    ];

    public static void Build()
    {
        Place("bg_scene1", new(-67, -2.8f), 0, Node.Root);
        // Steps of 10 keep the parts of neighbouring models apart, as long as a model's own orders
        // span less than that. The mill, at index 4, starts at 11040.
        for (int i = 0; i < things.Length; i++) Place(things[i].Model, things[i].Place, 11000 + i * 10, Node.Root);
    }

    public static void Place(string model, Vector2 place, int order, Node parent)
    {
        // A model that cannot be loaded is left out without a message.
        if (AssetBundleManager.LoadAssetSync<Template>(model, model) is not { } template) return;
        var thing = template.Build(parent);
        thing.LocalPosition = new(place, 0);
        List<Drawable> parts = [];
        // Hidden parts are moved too, or they would appear at the wrong depth once switched on.
        thing.InChildren(parts, inactive: true);
        foreach (var part in parts) part.SortingOrder += order;
    }
}
