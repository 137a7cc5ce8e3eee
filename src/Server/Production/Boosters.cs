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

        /// <summary>Buffs that have begun or ended since this was last asked. Each shortens what is left of a wait, or gives the rest its full time again.</summary>
        /// <param name="building">what the wait belongs to</param>
        /// <param name="counted">where those are kept that are known</param>
        /// <returns>their rows, since when, and by what the rest of the wait is divided</returns>
        public List<(LaboratoryConfig Row, int Since, float Speed)> CountBuffs(int building, string counted)
        {
            var known = call.Get<BuffList>(counted).Buffs;
            var running = call.RunningBuffs.FindAll(it => Row(it).target.Contains(building));
            List<(LaboratoryConfig, int, float)> changes =
            [
                .. known.Where(it => !running.Exists(IsSame(it))).Select(it => (Row(it), Math.Min(it.EndTime, call.Now), Row(it).Factor)),
                .. running.Where(it => !known.Exists(IsSame(it))).Select(it => (Row(it), call.Now, 1 / Row(it).Factor)),
            ];
            known.Clear();
            known.AddRange(running);
            return changes;

            LaboratoryConfig Row(Buff buff) => call.Tables.Find<LaboratoryConfig>(buff.BuffId)!;
            static Predicate<Buff> IsSame(Buff a) => b => (a.BuffId, a.EndTime) == (b.BuffId, b.EndTime);
        }
    }
}
