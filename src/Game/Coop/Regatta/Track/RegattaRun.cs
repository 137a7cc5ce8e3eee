namespace QuayMeadow.Game;

/// <summary>Ships on their way from one record of their points to the next.</summary>
/// <param name="records">a row for each ship, a column for each record</param>
public sealed class RegattaRun(int[,] records)
{
    private readonly int ships = records.GetLength(0);

    public int Legs { get; } = records.GetLength(1) - 1;

    /// <summary>How far they are: 0 at the first record, 1 at the second, and so on.</summary>
    public float Time { get; set; }

    public float ScoreOf(int ship)
    {
        int leg = Math.Clamp((int)Time, 0, Legs - 1);
        return float.Lerp(records[ship, leg], records[ship, leg + 1], Time - leg);
    }

    /// <summary>From 1 on. Ships that are level count in the order in which they will come in.</summary>
    public int PlaceOf(int ship)
    {
        (int place, float own) = (1, ScoreOf(ship));
        for (int i = 0; i < ships; i++)
            if (i != ship && ScoreOf(i) is var other && (other > own || other == own && i < ship)) place++;
        return place;
    }
}
