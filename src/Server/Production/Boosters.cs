using Player;

namespace QuayMeadow.Server;

/// <summary>What the laboratory and the academy do for a building.</summary>
internal static class Boosters
{
    extension(Call call)
    {
        /// <summary>What the academy has made of a building; null when it has done nothing.</summary>
        public Academy? AcademyOf(int building) => call.Get<Player.AcademyList>("academy_list").Academies.Find(it => it.ResourceId == building);

        /// <summary>What the laboratory has started, over or not.</summary>
        public List<Buff> AllBuffs => call.Get<BuffList>("buff_list").Buffs;

        /// <summary>The laboratory's buffs that run now.</summary>
        public List<Buff> RunningBuffs => call.AllBuffs.FindAll(it => it.EndTime > call.Now);
    }
}
