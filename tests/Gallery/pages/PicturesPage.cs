using System.Numerics;
using QuayMeadow.ContentBuilder;
using QuayMeadow.Engine;
using QuayMeadow.Game;
using QuayMeadow.Game.AssetBundles;

namespace QuayMeadow.Gallery;

/// <summary>Every picture of the game by its name.</summary>
public sealed class PicturesPage : Component
{
    public GridView list;

    private readonly List<Sprite> sprites = [];

    protected override void OnStart()
    {
        foreach (string folder in Directory.GetDirectories(Checkout.Root + "/content/art").Order())
        {
            string bundle = Path.GetFileName(folder);
            AssetBundleManager.LoadAssetBundle(bundle);
            foreach (string file in Directory.GetFiles(folder, "*.svg", SearchOption.AllDirectories).Order())
                sprites.Add(Assets.Load<Sprite>($"{bundle}/{Path.GetFileNameWithoutExtension(file)}")!);
        }
        list.getItemCountHandler = () => sprites.Count;
        list.updateItemHandler = (cell, row, column) => Fill(cell, sprites[list.RowColToIndex(row, column)]);
        list.ReloadData();
    }

    private static void Fill(Node cell, Sprite sprite)
    {
        var picture = cell.Find("picture")!.Get<Image>()!;
        (picture.Sprite, picture.Slice, picture.KeepAspect) = (sprite, true, sprite.Slice == Vector4.Zero);
        cell.Find("label")!.Get<Label>()!.Text = sprite.Name;
    }
}
