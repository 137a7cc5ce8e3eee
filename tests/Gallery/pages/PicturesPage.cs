/*
 * Lists the folders below content/art and shows the pictures of the chosen one in a grid. Clicking
 * a folder cell calls Show, which replaces the sprites and refreshes both lists. The lists hold no
 * data themselves: their handlers read names, shown and sprites whenever a cell is filled.
 */
using System.Numerics;
using QuayMeadow.ContentBuilder;
using QuayMeadow.Engine;
using QuayMeadow.Game;
using QuayMeadow.Game.AssetBundles;

namespace QuayMeadow.Gallery;

/// <summary>Every picture of the game by its name, one folder at a time.</summary>
public sealed class PicturesPage : Component
{
    private static readonly string art = Path.Combine(Checkout.Root, "content", "art");

    public ListView folders;
    public GridView pictures;

    private readonly string[] names = [.. Directory.GetDirectories(art).Select(it => Path.GetFileName(it)).Order()];
    private string shown = "";
    private Sprite[] sprites = [];

    protected override void OnStart()
    {
        folders.getItemCountHandler = () => names.Length;
        folders.updateItemHandler = (cell, index) => Fill(cell, names[index]);
        pictures.getItemCountHandler = () => sprites.Length;
        pictures.updateItemHandler = (cell, row, column) => Fill(cell, sprites[pictures.RowColToIndex(row, column)]);
        folders.ReloadData();
        Show("ui");
    }

    /// <summary>
    /// The fields have to change before the lists are refreshed, and the bundle has to be loaded
    /// before its sprites are asked for. Files in subfolders are loaded by folder and file name
    /// alone, without the subfolder.
    /// </summary>
    private void Show(string folder)
    {
        shown = folder;
        AssetBundleManager.LoadAssetBundle(folder);
        sprites = [.. from file in Directory.GetFiles(Path.Combine(art, folder), "*.svg", SearchOption.AllDirectories)
                      orderby file
                      select Assets.Load<Sprite>($"{folder}/{Path.GetFileNameWithoutExtension(file)}")];
        folders.Refresh(true);
        pictures.Clear();
        pictures.ReloadData();
        pictures.ResetPosition();
    }

    private void Fill(Node cell, string folder)
    {
        cell.Find("word")!.Get<Label>()!.Text = folder;
        cell.Find("word")!.Get<Label>()!.Look = folder == shown ? "tab" : "small";
        cell.Find("chosen")!.Active = folder == shown;
        // Set at each filling, so a cell used again for another folder does not open the previous
        // one.
        EventListener.Get(cell).onClick = _ => Show(folder);
    }

    /// <summary>
    /// Sprites without borders keep their proportions; those with borders may be stretched to fill
    /// the cell.
    /// </summary>
    private static void Fill(Node cell, Sprite sprite)
    {
        var picture = cell.Find("picture")!.Get<Image>()!;
        (picture.Sprite, picture.Slice, picture.KeepAspect) = (sprite, true, sprite.Slice == Vector4.Zero);
        cell.Find("label")!.Get<Label>()!.Text = sprite.Name;
    }
}
