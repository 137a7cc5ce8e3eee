using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The two sockets that a client keeps open.</summary>
internal enum Line { Game, Chat }

/// <summary>Something that a player is told without having asked.</summary>
internal sealed record Push(SOCKET_REQUEST_ID Id, object Message, Line Line = Line.Game)
{
    /// <summary>A reply as it reaches somebody who has not asked; null when the client has no ear for it.</summary>
    public static Push? OfReply(string key, object message) => key switch
    {
        "player" => new(SOCKET_REQUEST_ID.PLAYER, message),
        "package" => new(SOCKET_REQUEST_ID.PACKAGE, message),
        "prize_list" => new(SOCKET_REQUEST_ID.PRIZE_LIST, message),
        "drop_out" => new(SOCKET_REQUEST_ID.DROP_OUT, message),
        "cooperative_activity_task_list" => new(SOCKET_REQUEST_ID.COOP_TASK_REFRESH, message),
        "battle_pass" => new(SOCKET_REQUEST_ID.PASSBATTLE, message),
        "achievement_list" => new(SOCKET_REQUEST_ID.ACHIEVEMENT_LIST, message),
        "piggy_bank" => new(SOCKET_REQUEST_ID.PIGGY_BANK_INFO, message),
        "gift_continue" => new(SOCKET_REQUEST_ID.GIFT_CONTINUE, message),
        _ => null,
    };

    public byte[] ToFrame() => BytesWrapper.ToFrame(Id, Message);
}
