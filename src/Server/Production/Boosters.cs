using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What the laboratory and the academy do for a building.</summary>
internal static class Boosters
{
    extension(Call call)
    {
        /// <summary>What the academy has made of a building; null when it has done nothing.</summary>
        public Academy? AcademyOf(int building) => call.Get<Player.AcademyList>("academy_list").Academies.Find(it => it.ResourceId == building);

        /// <summary>What an upgrade of the academy makes of the gold or the experience that a building brings.</summary>
        public float AcademyFactor(int building, AcademyUpgrade upgrade) =>
            (call.AcademyOf(building)?.Worth(upgrade, call.Tables.Find<AcademyConfig>(building)) ?? 0) / 100f + 1;

        /// <summary>The row of the building on a map that makes an item; 0 when none does.</summary>
        public int MakerOn(PlayerMap map, int item) =>
            call.Tables.MakersOf(item).FirstOrDefault(row => map.Items.Any(it => it.ResourceId == row.id))?.id ?? 0;

        /// <summary>What the laboratory has started, over or not.</summary>
        public List<Buff> AllBuffs => call.Get<BuffList>("buff_list").Buffs;

        /// <summary>The laboratory's buffs that run now.</summary>
        public List<Buff> RunningBuffs => call.AllBuffs.FindAll(it => it.EndTime > call.Now);
    }
}
