namespace QuayMeadow.Shared;

/// <summary>The messages of the two sockets; the values travel in the frame's header.</summary>
public enum SOCKET_REQUEST_ID
{
    Test = 0,
    LOGIN = 1,
    TICK = 2,
    PLAYER = 3,
    DROP_OUT = 4,
    PACKAGE = 5,
    RESIDENTGIFT = 6,
    PASSBATTLE = 7,
    ACHIEVEMENT_LIST = 8,
    CHAT = 9,
    COOP_APPLY = 10,
    COOP_JOIN = 11,
    COOP_EXIT = 12,
    COOP_PROMOTION = 13,
    COOP_DEMOTION = 14,
    COOP_HELP = 15,
    COOP_RES_HELP = 16,
    COOP_CHAT_EMOJI = 17,
    COOP_DELETE_APPLY_INFO = 18,
    COOP_MODIFY_SETTINGS = 19,
    COOP_TASK_REFRESH = 21,
    COOP_ACTIVITY_REFRESH = 22,
    PRIZE_LIST = 23,
    PRIZE_ITEM = 24,
    COOP_BASIC_INFO = 30,
    COOP_MEMBER_LIST = 31,
    COOP_NEW_MESSAGE = 32,
    COOP_INVITE_LIST = 33,
    COOP_MESSAGE_COOL = 34,
    COOP_JOIN_COOL = 35,
    PIGGY_BANK_INFO = 36,
    GIFT_CONTINUE = 37,

    /// <summary>Guests like the player's island, or have written in its book. Not every server tells.</summary>
    SOCIAL_LIKE = 50,
    ServerMaintenance = 20011,
}
