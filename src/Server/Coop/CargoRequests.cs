using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Somebody of a cooperative has asked for help with ship or trains.</summary>
/// <param name="Time">When they last did.</param>
[Rows(key: nameof(UserId))]
internal sealed record CargoRequest(int UserId, int Time);

/// <summary>Who asks for help with ship or trains stands in the chat: members help each other as friends do.</summary>
internal static class CargoRequests
{
    [Hears]
    public static void OnAsked(Call call, AskedForHelp _)
    {
        if (call.Membership is not { } own) return;
        call.Rows<CargoRequest>().Keep(new(call.UserId, call.Now));
        call.TellCrew(own.Crew, SOCKET_REQUEST_ID.COOP_HELP, call.CargoRequestsIn(own.Crew), Line.Chat);
    }

    [Hears]
    public static void OnHelped(Call call, Did deed)
    {
        if (deed.Kind != GoalKind.Help || call.Membership is not { } own || call.Rows<CargoRequest>().Count($"UserId = {deed.Target}") == 0) return;
        call.TellCrew(own.Crew, SOCKET_REQUEST_ID.COOP_HELP, call.CargoRequestsIn(own.Crew), Line.Chat);
    }

    extension(Call call)
    {
        /// <summary>Those whose cargo still waits.</summary>
        public CoopHelpList CargoRequestsIn(int crew)
        {
            var list = new CoopHelpList();
            list.CoopHelps.AddRange(call.Rows<CargoRequest>().Where($"UserId IN (SELECT UserId FROM CrewMember WHERE Crew = {crew}) ORDER BY Time")
                .Where(it => call.AsksForHelp(it.UserId)).Select(static it => new CoopHelp { UserId = it.UserId, CreateTime = it.Time }));
            return list;
        }
    }
}
