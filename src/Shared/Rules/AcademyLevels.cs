using Player;

namespace QuayMeadow.Shared;

/// <summary>What the academy can raise, as its tables number it.</summary>
public enum AcademyUpgrade { Gold = 1, Exp, ProductTime, ProductSpeed, Queue, PierTime, PierRare }

/// <summary>What the levels of a building are worth: the client shows it, the server goes by it.</summary>
public static class AcademyLevels
{
    extension(Academy levels)
    {
        public int LevelOf(AcademyUpgrade upgrade) => upgrade switch
        {
            AcademyUpgrade.Gold => levels.LevelGold,
            AcademyUpgrade.Exp => levels.LevelExp,
            AcademyUpgrade.ProductTime => levels.LevelProductTime,
            AcademyUpgrade.ProductSpeed => levels.LevelProductSpeed,
            AcademyUpgrade.Queue => levels.LevelQueue,
            AcademyUpgrade.PierTime => levels.LevelPierTime,
            AcademyUpgrade.PierRare => levels.LevelPierRare,
            _ => 0,
        };

        /// <summary>As players see it: 1, and one more for each upgrade.</summary>
        public int Level => 1 + Enum.GetValues<AcademyUpgrade>().Sum(levels.LevelOf);

        /// <summary>Whether the level of the building lets an upgrade go further.</summary>
        public bool CanRaise(AcademyUpgrade upgrade, AcademyConfig row) => levels.LevelOf(upgrade) < row.LimitOf(upgrade, levels.Level);

        public void Raise(AcademyUpgrade upgrade)
        {
            switch (upgrade)
            {
                case AcademyUpgrade.Gold: levels.LevelGold++; break;
                case AcademyUpgrade.Exp: levels.LevelExp++; break;
                case AcademyUpgrade.ProductTime: levels.LevelProductTime++; break;
                case AcademyUpgrade.ProductSpeed: levels.LevelProductSpeed++; break;
                case AcademyUpgrade.Queue: levels.LevelQueue++; break;
                case AcademyUpgrade.PierTime: levels.LevelPierTime++; break;
                case AcademyUpgrade.PierRare: levels.LevelPierRare++; break;
                default: throw new ArgumentOutOfRangeException(nameof(upgrade));
            }
        }

        /// <summary>Percent that an upgrade has come to.</summary>
        public int Worth(AcademyUpgrade upgrade, AcademyConfig? row) => levels.LevelOf(upgrade) * (row?.ValueOf(upgrade) ?? 0);

        /// <summary>For the time of what a building makes.</summary>
        public float ProductTimeFactor(AcademyConfig? row) =>
            BuffManager.GetTimeReduceRate(levels.Worth(AcademyUpgrade.ProductTime, row)) * BuffManager.GetSpeedUpRate(levels.Worth(AcademyUpgrade.ProductSpeed, row));

        /// <summary>For the time that a train or a ship is away.</summary>
        public float TripTimeFactor(AcademyConfig? row) => BuffManager.GetTimeReduceRate(levels.Worth(AcademyUpgrade.PierTime, row));
    }
}
