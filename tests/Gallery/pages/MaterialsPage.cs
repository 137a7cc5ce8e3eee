/*
 * Lists the material files of the checkout by name and shows a card for each, cloned from one
 * pattern card. The icon bundle is loaded first, since the cards take their pictures from it.
 */
using QuayMeadow.ContentBuilder;
using QuayMeadow.Engine;
using QuayMeadow.Game.AssetBundles;

namespace QuayMeadow.Gallery;

/// <summary>The same picture in every material of the game.</summary>
public sealed class MaterialsPage : Component
{
    private static readonly string[] pictures = ["itemicon/10032", "itemicon/10034", "itemicon/10041", "itemicon/10064", "itemicon/10037"];

    public Node card;

    protected override void OnStart()
    {
        AssetBundleManager.LoadAssetBundle("itemicon");
        var files = Directory.GetFiles(Checkout.Root + "/content/materials", "*.xml").Select(it => Path.GetFileNameWithoutExtension(it)).Order().ToArray();
        // The five pictures repeat: the sixth material gets the first one again.
        for (int i = 0; i < files.Length; i++) Show(files[i], Assets.Load<Sprite>(pictures[i % pictures.Length])!);
    }

    /// <summary>
    /// Looks in the "material" bundle first and then in "shader". A name found in neither gives a
    /// card without a material, except for the spotlight, whose values are set without a check.
    /// </summary>
    private void Show(string name, Sprite sprite)
    {
        // a copy, because the game's own must not be changed
        var material = (AssetBundleManager.LoadAssetSync<Material>("material", name) ?? AssetBundleManager.LoadAssetSync<Material>("shader", name))?.Copy();
        if (name == "mat_CommonSpotlight")
        {
            material!.Set("_Radius", 0.3f);
            material.Set("_Alpha", 0.8f);
        }
        var copy = card.Clone();
        var picture = copy.Find("picture")!.Get<Image>()!;
        (picture.Sprite, picture.Material) = (sprite, material);
        copy.Find("label")!.Get<Label>()!.Text = name;
        // The clone takes over the pattern's state, so it is switched on only when it is filled.
        copy.Active = true;
    }
}
