/*
 * Turns requests from the client into new or changed rows of Crew and CrewMember. Founding and
 * editing both build a whole Crew record first, pass it through IsSound, and only then keep it, so
 * the same limits hold for both. Editing also checks a right for each changed setting. Appointing
 * goes through GivePost, which CrewLife uses as well when somebody rises by helping. What has been
 * kept is then told to the members and written down as an event.
 */
using System.Globalization;
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Founds a cooperative, and changes what its members have agreed on. Who may do so stands in the table of posts.</summary>
internal static class Founding
{
    /// <summary>Those before them race on other waters.</summary>
    private const int FirstId = 1000;

    private static readonly string[] languages = ["en", "de", "es", "fr", "ja", "it", "ko", "pt", "ru", "zh", "zh_HK", "zh_TW"];

    [ServerAction("coop_create")]
    public static void Create(Call call, string name, string des, int open_type, int open_level, string lang, string badge_and_flag, int reserve, bool statistics_display)
    {
        var rules = call.CrewRules;
        if (call.Membership != null) throw new Refusal("The player is in a cooperative", AnswerCode.HasCooperative);
        call.Require(call.Player.Level >= rules.min_level, "The player is too young for a cooperative");
        // The limit on length applies to what Readable returns, not to what the player typed.
        string title = call.Readable(name);
        call.Require(title.Length <= rules.max_name_lenght && !title.Contains('\n'), "Nothing can be called that");
        var crew = new Crew(call.NewId<Crew>(FirstId), title, call.Muted(des), open_type, open_level, lang, badge_and_flag, reserve, statistics_display);
        call.Require(call.IsSound(crew), "No cooperative can be like that");
        // Gold goes only after the checks above, so a refused name, level or badge costs nothing.
        call.Take(ItemIds.Gold, rules.cost);
        call.Rows<Crew>().Keep(crew);
        call.Enter(crew, Cooperatives.Founder);
        call.TellOwnCrew();
    }

    /// <param name="f">Names of what changes, joined by commas.</param>
    /// <param name="v">The new values, likewise. The description comes first, and may have commas of its own.</param>
    [ServerAction("coop_edit")]
    public static void Edit(Call call, string f, string v)
    {
        var own = call.RequireMembership();
        var (rights, crew) = (call.RightsOf(own.Post), call.CrewOf(own.Crew));
        string[] names = f.Split(','), values = v.Split(',');
        // Commas beyond those that part the values must belong to the description. With f
        // "description,lang" and v "Hi, all,en" there are three values for two names, so commas is
        // 1: the first two are joined again to "Hi, all", and "en" stays for lang. Fewer values
        // than names give a negative number and are refused.
        int commas = values.Length - names.Length;
        call.Require(commas == 0 || commas > 0 && names[0] == "description", "Each name needs its value");
        values = [string.Join(',', values[..(commas + 1)]), .. values[(commas + 1)..]];
        // Each round changes only the record in memory. One setting that the post may not change,
        // or an unknown name, which gets right 0, refuses the whole edit before anything is kept.
        foreach (var (name, value) in names.Zip(values))
        {
            (int right, crew) = name switch
            {
                "description" => (rights.modify_announcement, crew with { Description = call.Muted(value) }),
                "open_level" => (rights.modify_join_level, crew with { OpenLevel = Number(value) }),
                "open_type" => (rights.modify_status, crew with { OpenType = Number(value) }),
                "badge_and_flag" => (rights.modify_avatar, crew with { Badge = value }),
                "lang" => (rights.modify_lang, crew with { Lang = value }),
                // whoever may open the form may do these
                "reserve" => (rights.MayEdit ? 1 : 0, crew with { Reserve = Number(value) }),
                "statistics_display" => (rights.MayEdit ? 1 : 0, crew with { ShowsStatistics = value == "1" }),
                _ => (0, crew),
            };
            call.Require(right == 1, $"This post does not change \"{name}\"");
        }
        call.Require(call.IsSound(crew), "No cooperative can be like that");
        call.Rows<Crew>().Keep(crew);
        // This message leaves out who may reserve and whether statistics show; the answer to the
        // player below has both.
        call.TellCrew(crew.Id, SOCKET_REQUEST_ID.COOP_BASIC_INFO, new CooperativeBaseInfo
        {
            Id = crew.Id, Name = crew.Name, Description = crew.Description, OpenType = crew.OpenType, OpenLevel = crew.OpenLevel, Lang = crew.Lang, BadgeAndFlag = crew.Badge,
        });
        call.Write(own, SOCKET_REQUEST_ID.COOP_MODIFY_SETTINGS);
        call.TellOwnCrew();
    }

    /// <summary>Gives a member another post. Who gives the highest away takes the one below it.</summary>
    [ServerAction("coop_appoint")]
    public static void Appoint(Call call, int appoint_user_id, int job_id)
    {
        var own = call.RequireMembership();
        var theirs = call.RequireSayOver(appoint_user_id, own, call.RightsOf(own.Post).appoint);
        bool is_handed_over = job_id == Cooperatives.Founder && own.Post == Cooperatives.Founder;
        call.Require(is_handed_over || job_id > own.Post && job_id <= Cooperatives.Lowest, $"This post does not give post {job_id}");
        if (job_id == theirs.Post) return;
        // Must come before GivePost, which sends everybody the list of members as the rows then
        // stand.
        if (is_handed_over) call.Rows<CrewMember>().Keep(own with { Post = own.Post + 1 });
        call.GivePost(theirs, job_id);
    }

    /// <summary>Which parts its badge may have.</summary>
    [ServerAction("coop_avatar_info")]
    public static void ShowParts(Call call)
    {
        int done = call.Membership is { } own ? call.CrewOf(own.Crew).TasksDone : 0;
        var parts = call.Tables.All<CooperativeAvatarConfig>().Where(static it => it.target > 0).ToList();
        var told = call.Reply<CooperativeAvatar>("cooperative_avatar");
        told.AvatarIds = [.. parts.Where(it => it.target <= done).Select(static it => it.id)];
        // Progress stops at the target: with a target of 50, 30 tasks show 30 and 80 tasks show
        // 50.
        told.CooperativeAvatarProgresses.AddRange(parts.Select(it => new CooperativeAvatarProgress { AvatarId = it.id, Progress = Math.Min(done, it.target) }));
    }

    /// <summary>
    /// Only plain digits count. Signs, blanks, an empty text or a number too large for an int give
    /// -1, which no valid input can give.
    /// </summary>
    private static int Number(string text) => int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int number) ? number : -1;

    extension(Call call)
    {
        // The record passed in must still have the old post, since comparing it with the new one
        // decides between promotion and demotion: from 4 to 3 is a promotion.
        public void GivePost(CrewMember who, int post)
        {
            call.Rows<CrewMember>().Keep(who with { Post = post });
            call.TellMembers(who.Crew);
            call.Write(who, post < who.Post ? SOCKET_REQUEST_ID.COOP_PROMOTION : SOCKET_REQUEST_ID.COOP_DEMOTION, newPost: post);
        }

        // A new cooperative has done no tasks, so its badge can only use parts whose target is 0
        // or less.
        private bool IsSound(Crew crew) =>
            crew.Description.Length <= call.CrewRules.max_desc && crew.OpenType is >= Cooperatives.Closed and <= Cooperatives.ByRequest
            && crew.OpenLevel >= call.CrewRules.min_level && crew.OpenLevel <= Cooperatives.HighestLevel && crew.Reserve is >= Cooperatives.Founder and <= Cooperatives.Lowest
            && languages.Contains(crew.Lang) && call.CanBeBadge(crew.Badge.Split('|'), crew.TasksDone);

        /// <summary>A part for each kind, in their order, and the colour. 0 is none.</summary>
        private bool CanBeBadge(string[] parts, int tasks) =>
            parts.Length == 6 && call.Tables.Find<CooperativeColorConfig>(Number(parts[5])) != null
            && parts[..5].Index().All(it => it.Item == "0" || call.Tables.Find<CooperativeAvatarConfig>(Number(it.Item)) is { } part && part.type == it.Index + 1 && part.target <= tasks);
    }
}
