namespace QuayMeadow.Game;

/// <summary>Cells that never can be walked on: water and cliffs.</summary>
public sealed class BlockManager
{
    private byte[]? block_data;
    private int width_;

    public static BlockManager Instance { get; } = new();

    public void Init(int width, int height, byte[] data) => (width_, block_data) = (width, data);
    public void Clear() => block_data = null;
    public int XY2Index(int x, int y) => x + y * width_;
    public byte[]? GetBlockData() => block_data;

    /// <summary>Beyond the map too.</summary>
    public bool IsBlock(int x, int y) => !Has(x, y) || block_data![XY2Index(x, y)] != 0;

    public void SetBlock(int x, int y, bool setting)
    {
        if (Has(x, y)) block_data![XY2Index(x, y)] = setting ? (byte)1 : (byte)0;
    }

    // a column too far is no cell of the next row
    private bool Has(int x, int y) => block_data != null && x >= 0 && x < width_ && y >= 0 && XY2Index(x, y) < block_data.Length;
}
