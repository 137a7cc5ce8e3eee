using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// What members say whom the game plays: their lines stand in <c>voices.json</c>. Nobody is simulated: whatever they have said by now is
/// worked out from the day when a member's client gives a sign of life. Those of one cooperative say nothing twice a day.
/// </summary>
internal static class CrewTalk
{
    /// <summary>Whoever comes back after longer finds the talk of the last day.</summary>
    private const int Backlog = Calendar.Day;

    /// <summary>An hour and a half each.</summary>
    private const int TalksADay = 16, TalksInAQuarter = 4;

    /// <summary>Among the talks of a day: what weekday it is, and what a player has done the day before.</summary>
    private const int OfToday = 5, OfYesterday = 9;

    /// <summary>Seconds until somebody has typed an answer.</summary>
    private const int Quickest = 4, Slowest = 12;

    /// <summary>Quarters of the day and days of the week, as in the keys of their lines.</summary>
    private static readonly string[] quarters = ["night", "morning", "noon", "evening"];
    private static readonly string[] weekdays = ["monday", "tuesday", "wednesday", "thursday", "friday", "saturday", "sunday"];

    /// <summary>Faces that fit whatever has been said.</summary>
    private static readonly string[] nods = ["e1", "e3", "e4", "e11", "e12"];

    [Hears]
    public static void OnHeartbeat(Call call, Heartbeat sign)
    {
        if (sign.Line == Line.Chat && call.Membership is { } own) call.LetCrewSpeak(own.Crew);
    }

    /// <summary>Somebody welcomes who has just come. Whom the game plays has something to say at the door.</summary>
    [Hears]
    public static void OnJoined(Call call, JoinedCrew deed)
    {
        call.LetCrewSpeak(deed.Member.Crew);
        if (deed.Member.UserId < Accounts.FirstId) call.Answer(deed.Member.Crew, "arrived", deed.Member.UserId);
        else call.Answer(deed.Member.Crew, "welcome");
    }

    [Hears]
    public static void OnLevel(Call call, LevelReached deed)
    {
        if (call.Membership is { } own) call.Answer(own.Crew, "level", about: $"{deed.Level}");
    }

    extension(Call call)
    {
        /// <summary>The server stands where its players live: they say good morning in the morning, in summer too.</summary>
        private int Zone => (int)TimeZoneInfo.Local.GetUtcOffset(DateTimeOffset.FromUnixTimeSeconds(call.Now)).TotalSeconds;

        /// <summary>One of the members whom the game plays says something about what the player has just done or said.</summary>
        /// <param name="occasion">As in the keys of the texts: "voice.crew.welcome.1".</param>
        /// <param name="by">Who says it; 0 = whoever is quickest.</param>
        /// <param name="about">What stands for {1} and so on in the text: keys of texts, or words. {0} is the player.</param>
        public void Answer(int crew, string occasion, int by = 0, params string[] about)
        {
            var people = call.PlayedMembersOf(crew).FindAll(it => by == 0 || it.UserId == by);
            string key = $"voice.crew.{occasion}";
            var (first, last) = ($"{key}.", $"{key}/");
            if (people.Count == 0) return;
            // who does the same again at once is answered once, and about the last time
            call.Rows<ChatLine>().Remove($"Crew = {crew} AND Time > {call.Now} AND Text >= {first} AND Text < {last}");
            int lines = call.Tables.Voices[key].Count(), today = call.Now - (call.Now + call.Zone) % Calendar.Day;
            int said = call.Rows<ChatLine>().Count($"Crew = {crew} AND Time >= {today} AND Text >= {first} AND Text < {last}");
            int dice = call.Throw(1 << 20, [call.UserId, call.Now, .. occasion]);
            var (who, time) = (people[dice % people.Count], call.Now + Quickest + dice % (Slowest - Quickest));
            if (said < lines) call.KeepLine(who, SOCKET_REQUEST_ID.CHAT, string.Join('\n', [$"{key}.{(call.Today + said) % lines + 1}", call.ProfileOf(call.UserId)?.Name ?? "", .. about]), time);
            else call.KeepLine(who, SOCKET_REQUEST_ID.COOP_CHAT_EMOJI, nods[dice % nods.Length], time);
        }

        /// <summary>What the members whom the game plays have had to say since somebody last listened reaches everybody.</summary>
        public void LetCrewSpeak(int crew)
        {
            if (call.PlayedMembersOf(crew) is not { Count: > 0 } people) return;
            var heard = call.Shared<KeptNumber>($"crew_heard.{crew}");
            int since = Math.Max(heard.Value, call.Now - Backlog);
            call.Talk(crew, people, since);
            var said = call.Rows<ChatLine>().Where($"Crew = {crew} AND Time > {since} AND Time <= {call.Now} AND UserId < {Accounts.FirstId} ORDER BY Time");
            if (said.Count == 0) return;
            heard.Value = call.Now;
            foreach (var member in call.RealMembersOf(crew))
                foreach (var line in said) call.Of(member.UserId).Hear(line);
        }

        /// <summary>What somebody has said whom the game plays, in the language of the player's client.</summary>
        /// <param name="said">The key of a text. Lines below it stand for {0} and so on: keys as well, or words.</param>
        public string Translate(string said)
        {
            string[] parts = [.. said.Split('\n').Select(it => call.Tables.FindText(it)?.In(call.Language) ?? it)];
            return parts.Length == 1 ? parts[0] : string.Format(null, parts[0], parts[1..]);
        }

        /// <summary>Small talk that was due after a time. Some of it is answered: the answers stand below its key.</summary>
        private void Talk(int crew, List<CrewMember> people, int since)
        {
            const int pause = Calendar.Day / TalksADay;
            int zone = call.Zone;
            for (int talk = (since + zone) / pause; talk <= (call.Now + zone) / pause; talk++)
            {
                int time = talk * pause - zone + call.Throw(pause, crew, talk);
                var there = people.FindAll(it => it.Joined < time);
                if (time <= since || time > call.Now || there.Count == 0) continue;
                string line = call.TopicOf(crew, talk);
                int first = call.Throw(there.Count, talk, crew);
                call.KeepLine(there[first], SOCKET_REQUEST_ID.CHAT, line, time);
                if (there.Count == 1) continue;
                int second = first + 1 + call.Throw(there.Count - 1, crew, talk, 1);
                foreach (var (place, answer) in call.Tables.Voices[line].Index())
                    call.KeepLine(there[(place % 2 == 0 ? second : first) % there.Count], SOCKET_REQUEST_ID.CHAT, answer.id, time += 20 + call.Throw(40, crew, talk, place));
            }
        }

        private string TopicOf(int crew, int talk)
        {
            var (day, place) = Math.DivRem(talk, TalksADay);
            if (place == OfToday) return call.LineOf(weekdays[Calendar.WeekdayOf(day * Calendar.Day) - 1], day / 7 + crew);
            if (place == OfYesterday && call.RealMembersOf(crew).Select(it => (Who: it, Feat: call.Of(it.UserId).FeatOf(day - 1))).FirstOrDefault(static it => it.Feat != null) is { Feat: { } feat, Who: var who })
                return string.Join('\n', [call.LineOf($"yesterday.{feat.Kind}", day), call.ProfileOf(who.UserId)!.Name, feat.Kind == Feats.Built ? $"building.name.{feat.About}" : $"{feat.About}"]);
            return call.LineOf(quarters[place / TalksInAQuarter], (day + crew) * TalksInAQuarter + place % TalksInAQuarter);
        }

        private string LineOf(string occasion, int turn)
        {
            string key = $"voice.crew.{occasion}";
            return $"{key}.{turn % Math.Max(1, call.Tables.Voices[key].Count()) + 1}";
        }
    }
}
