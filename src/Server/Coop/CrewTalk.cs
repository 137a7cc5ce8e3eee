using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// The three cooperatives that are there before any player, and what their members say. Nothing of them is simulated: whatever they
/// have said by now is worked out from the day when a member's client gives a sign of life.
/// </summary>
internal static class CrewTalk
{
    /// <summary>Whoever comes back after longer finds the talk of the last day.</summary>
    private const int Backlog = Calendar.Day;

    /// <summary>Two hours each.</summary>
    private const int TalksADay = 12, TalksInAQuarter = 3;

    private const int FirstMember = 10, CrewSize = 10;

    /// <summary>How long they have rowed with each other when the first player comes.</summary>
    private const int Together = 5 * Calendar.Week;

    /// <summary>What they say of themselves, in everybody's language.</summary>
    private const string About = "voice.crew.about";

    /// <summary>Quarters of the day, as in the keys of their lines.</summary>
    private static readonly string[] quarters = ["night", "morning", "noon", "evening"];

    private static readonly int[] posts = [1, 2, 2, 3, 3, 3, 4, 4, 4, 4], faces = [18000, 18005, 18006, 18003, 18004, 18008, 18007];

    private static readonly (string Name, string Badge, int TasksDone, string[] Members)[] crews =
    [
        ("Early Oars", "1|10|26|0|0|3", 40, ["Maud", "Tobias", "Ines", "Ralf", "Oona", "Pieter", "Suki", "Vern", "Lotta", "Gil"]),
        ("Jam Tomorrow", "1|11|25|0|0|2", 25, ["Beatrix", "Jules", "Marnie", "Olaf", "Pepper", "Quentin", "Rosa", "Sven", "Tilda", "Umber"]),
        ("Slow Tide", "1|12|26|0|0|4", 10, ["Wilma", "Anton", "Dot", "Emil", "Flora", "Henrik", "Ivy", "Jonah", "Kit", "Lorna"]),
    ];

    private static readonly Neighbour[] members =
        [.. crews.SelectMany(static it => it.Members).Select(static (name, i) => new Neighbour(FirstMember + i, name, faces[i % faces.Length], (Temper)(i % 4), 8 + i * 7 % 11, 24 + i * 5 % 13))];

    public static Neighbour? Find(int userId) => members.FirstOrDefault(it => it.UserId == userId);

    /// <summary>They are there before the first player looks for a cooperative, and grow like the neighbours.</summary>
    [Hears]
    public static void OnLogin(Call call, LoggedIn deed)
    {
        foreach (var one in members) call.Rows<Profile>().Keep(new(one.UserId, one.Name, call.LevelOf(one), one.Avatar, call.Now));
        if (call.Rows<CrewMember>().Count($"UserId = {FirstMember}") == 0) call.FoundCrews();
        if (!deed.IsNew || !call.Options.Plenty) return;
        // the others see who has come
        Profiles.OnLogin(call, deed);
        call.Enter(call.CrewOf(1));
    }

    [Hears]
    public static void OnHeartbeat(Call call, Heartbeat sign)
    {
        if (sign.Line == Line.Chat && call.Membership is { } own) call.LetCrewSpeak(own.Crew);
    }

    /// <summary>Somebody welcomes who has just come, after some seconds.</summary>
    [Hears]
    public static void OnJoined(Call call, JoinedCrew deed)
    {
        if (deed.Member.UserId < Accounts.FirstId) return;
        call.LetCrewSpeak(deed.Member.Crew);
        call.Answer(deed.Member.Crew, "welcome");
    }

    extension(Call call)
    {
        /// <summary>One of the members whom the game plays says something about what the player has just done.</summary>
        /// <param name="occasion">As in the keys of the texts: "voice.crew.welcome.1".</param>
        public void Answer(int crew, string occasion)
        {
            if (call.PlayedMembersOf(crew) is not { Count: > 0 } people) return;
            int dice = call.Throw(1000, [call.UserId, call.Now, .. occasion]);
            call.KeepLine(people[dice % people.Count], SOCKET_REQUEST_ID.CHAT, call.LineAbout(occasion, dice), call.Now + 5 + dice % 10);
        }

        /// <summary>What the members whom the game plays have had to say since somebody last listened reaches everybody.</summary>
        public void LetCrewSpeak(int crew)
        {
            if (call.PlayedMembersOf(crew) is not { Count: > 0 } people) return;
            var heard = call.Shared<StructIDNum>($"crew_heard.{crew}");
            int since = Math.Max(heard.ItemNum, call.Now - Backlog);
            foreach (var (time, who, text) in call.TalkOf(crew, people, since)) call.KeepLine(who, SOCKET_REQUEST_ID.CHAT, text, time);
            var said = call.Rows<ChatLine>().Where($"Crew = {crew} AND Time > {since} AND Time <= {call.Now} AND UserId < {Accounts.FirstId} ORDER BY Time");
            if (said.Count == 0) return;
            heard.ItemNum = call.Now;
            foreach (var member in call.RealMembersOf(crew))
                foreach (var line in said) call.Of(member.UserId).Hear(line);
        }

        /// <summary>As its members have written it.</summary>
        public string DescriptionOf(Crew crew) => crew.Description.StartsWith(About, StringComparison.Ordinal) ? call.Translate(crew.Description) : crew.Description;

        /// <summary>The text of a key in the language of the player's client.</summary>
        public string Translate(string key) =>
            call.Tables.Voices[key[..key.LastIndexOf('.')]].FirstOrDefault(it => it.id == key)?.In(call.ProfileOf(call.UserId)?.Language ?? "") ?? key;

        public List<CrewMember> PlayedMembersOf(int crew) => call.Rows<CrewMember>().Where($"Crew = {crew} AND UserId < {Accounts.FirstId} ORDER BY UserId");

        /// <summary>Small talk that was due after a time: a line each two hours or so, and none twice a day.</summary>
        private IEnumerable<(int Time, CrewMember Who, string Text)> TalkOf(int crew, List<CrewMember> people, int since)
        {
            const int pause = Calendar.Day / TalksADay;
            for (int talk = since / pause; talk <= call.Now / pause; talk++)
            {
                int time = talk * pause + call.Throw(pause, crew, talk), day = talk / TalksADay, place = talk % TalksADay;
                if (time <= since || time > call.Now) continue;
                yield return (time, people[call.Throw(people.Count, talk, crew)], call.LineAbout(quarters[place / TalksInAQuarter], (day + crew) * TalksInAQuarter + place % TalksInAQuarter));
            }
        }

        private void FoundCrews()
        {
            foreach (var (index, (name, badge, tasks, _)) in crews.Index())
            {
                var crew = new Crew(call.NewId<Crew>(), name, $"{About}.{index + 1}", Cooperatives.Open, call.CrewRules.min_level, "en", badge, Reserve: 2, ShowsStatistics: true, TasksDone: tasks);
                call.Rows<Crew>().Keep(crew);
                foreach (var (place, post) in posts.Index()) call.Rows<CrewMember>().Keep(new(FirstMember + index * CrewSize + place, crew.Id, post, call.Now - Together, Helped: post * 3));
            }
        }

        private string LineAbout(string occasion, int turn)
        {
            string key = $"voice.crew.{occasion}";
            return $"{key}.{turn % Math.Max(1, call.Tables.Voices[key].Count()) + 1}";
        }
    }
}
