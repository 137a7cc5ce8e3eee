namespace QuayMeadow.Game;

/// <summary>The home island was smaller once. Players who cleared it then keep what they have.</summary>
internal static class OldHomeFog
{
    private const int Width = 35, Height = 30;

    public const int Length = Width * Height;

    public static void TakeOver(FogManager fog, byte[] known)
    {
        for (int x = 0; x < Width; x++)
            for (int y = 0; y < Height; y++) fog.SetFog(x, y, known[x + Width * y] != 0, false, false);
        NetworkManager.Instance.Request("fog_update", new() { { "map_id", MapIds.Home }, { "fog_data", Convert.ToBase64String(fog.GetFogData()!) } },
            static () => { }, static () => Logger.LogError("家园地图数据兼容出错"));
    }
}
