namespace QuayMeadow.Game;

/// <summary>A leaf of <see cref="ChapterView"/>: the sea of a chapter, with its maps.</summary>
public sealed class MapChapterUIItem : Component
{
    public RawImage tex_chapter_bg;
    public MapUIItem[] map_ui_item;

    [Unbound] public int chapter_id;

    public void SetData(int chapter_id)
    {
        this.chapter_id = chapter_id;
        var chapter = ChapterConfig.GetRow(chapter_id)!;
        tex_chapter_bg.SetTexture(chapter.icon);
        for (int i = 0; i < map_ui_item.Length; i++)
        {
            map_ui_item[i].Node.Active = i < chapter.map_ids.Length;
            if (i >= chapter.map_ids.Length) continue;
            map_ui_item[i].SetData(chapter.map_ids[i]);
            // a story may point at it
            map_ui_item[i].Node.Name = $"map_{chapter.map_ids[i]}";
        }
    }

    /// <summary>The entry of a map; of one that lies elsewhere, the last.</summary>
    public MapUIItem EntryOf(int map_id)
    {
        var maps = ChapterConfig.GetRow(chapter_id)!.map_ids;
        return map_ui_item[Array.IndexOf(maps, map_id) is >= 0 and int place ? place : maps.Length - 1];
    }
}
