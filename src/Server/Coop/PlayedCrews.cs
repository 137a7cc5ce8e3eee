using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The three cooperatives that are there before any player, and who is in them. Anybody can join one.</summary>
internal static class PlayedCrews
{
    private const int FirstMember = 10, CrewSize = 10;

    /// <summary>How long they have rowed with each other when the first player comes.</summary>
    private const int Together = 5 * Calendar.Week;

    /// <summary>What they say of themselves, in everybody's language.</summary>
    private const string About = "voice.crew.about";

    /// <summary>From the founder down, and how often each has helped the others before.</summary>
    private static readonly (int Post, int Helped)[] posts = [(1, 96), (2, 71), (2, 58), (3, 33), (3, 26), (3, 14), (4, 8), (4, 6), (4, 3), (4, 0)];

    private static readonly (string Name, string Badge, int TasksDone, string[] Members)[] crews =
    [
        ("Early Oars", "1|10|26|0|0|3", 40, ["Maud", "Tobias", "Ilse", "Ralf", "Oona", "Pieter", "Suki", "Vern", "Lotta", "Gil"]),
        ("Jam Tomorrow", "1|11|25|0|0|2", 25, ["Beatrix", "Jules", "Marnie", "Olaf", "Pepper", "Quentin", "Rosa", "Sven", "Tilda", "Umber"]),
        ("Slow Tide", "1|12|26|0|0|4", 10, ["Wilma", "Anton", "Dot", "Emil", "Flora", "Henrik", "Ivy", "Jonah", "Kit", "Lorna"]),
    ];

    private static readonly Neighbour[] members =
        [.. crews.SelectMany(static it => it.Members).Select(static (name, i) => new Neighbour(FirstMember + i, name, Neighbours.FaceOf(i), (Temper)(i % 4), 8 + i * 7 % 11, 24 + i * 5 % 13))];

    public static int Count => crews.Length;

    public static Neighbour? Find(int userId) => members.FirstOrDefault(it => it.UserId == userId);

    /// <summary>They grow like the neighbours.</summary>
    [Hears]
    public static void OnLogin(Call call, LoggedIn deed)
    {
        foreach (var one in members) call.Introduce(one);
        if (call.Rows<CrewMember>().Count($"UserId = {FirstMember}") == 0) call.FoundCrews();
        if (!deed.IsNew || !call.Options.Plenty) return;
        // the others see who has come
        Profiles.OnLogin(call, deed);
        call.Enter(call.CrewOf(1));
    }

    extension(Call call)
    {
        /// <summary>As its members have written it.</summary>
        public string DescriptionOf(Crew crew) => crew.Description.StartsWith(About, StringComparison.Ordinal) ? call.Translate(crew.Description) : crew.Description;

        public List<CrewMember> PlayedMembersOf(int crew) => call.Rows<CrewMember>().Where($"Crew = {crew} AND UserId < {Accounts.FirstId} ORDER BY UserId");

        private void FoundCrews()
        {
            foreach (var (index, (name, badge, tasks, _)) in crews.Index())
            {
                var crew = new Crew(call.NewId<Crew>(), name, $"{About}.{index + 1}", Cooperatives.Open, call.CrewRules.min_level, "en", badge, Reserve: 2, ShowsStatistics: true, TasksDone: tasks);
                call.Rows<Crew>().Keep(crew);
                foreach (var (place, (post, helped)) in posts.Index()) call.Rows<CrewMember>().Keep(new(FirstMember + index * CrewSize + place, crew.Id, post, call.Now - Together, helped));
            }
        }
    }
}
