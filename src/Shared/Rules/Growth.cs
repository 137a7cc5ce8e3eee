using Player;

namespace QuayMeadow.Shared;

/// <summary>How crops grow. What is ripe waits to be harvested; it never withers.</summary>
public static class Growth
{
    /// <summary>The item that ripens crops on the fields of the home island.</summary>
    public const int Tonic = 10072;

    private const int UsualPieces = 4;

    extension(CropData crop)
    {
        public bool IsPlanted => crop.CropId != 0;

        public int SecondsLeft(int now) => Math.Max(0, crop.EndTime - now);

        public bool IsRipe(int now) => crop.IsPlanted && crop.SecondsLeft(now) == 0;
    }

    /// <param name="usual">seconds that a crop grows</param>
    /// <param name="factor">of the buffs that run when it is sown</param>
    public static int SecondsOf(int usual, float factor) => (int)MathF.Ceiling(usual * factor);

    /// <param name="usual">pieces that a field gives of a crop</param>
    /// <param name="factor">of the buffs that run when it is harvested</param>
    public static int PiecesOf(int usual, float factor) => (int)MathF.Floor(usual * factor);

    /// <summary>Which of its pictures a crop shows: the first just after it was sown, the last one only when it is ripe.</summary>
    public static int StageOf(int stages, int left, int total)
    {
        int last = stages - 1;
        return total < 1 || last < 1 ? last : Math.Clamp(last - (int)MathF.Ceiling((float)(last * left) / total), 0, last);
    }

    /// <summary>Tonics that ripen a crop; its price in gems grows alike. What a field gives beyond the usual costs nothing more.</summary>
    /// <param name="pieces">that the crop comes in</param>
    public static int TonicsToFinish(int pieces) => pieces <= 1 ? 1 : UsualPieces;

    /// <param name="left">seconds until it is ripe</param>
    /// <param name="total">seconds that it grows in all</param>
    /// <param name="gems">for one piece and all of that time</param>
    /// <param name="pieces">that the crop comes in</param>
    public static int GemsToFinish(int left, int total, int gems, int pieces) =>
        total < 1 ? 0 : (int)MathF.Ceiling((float)(gems * left) / total * TonicsToFinish(pieces));
}
