/*
 * Gives the game's events their keys, as string constants that senders and listeners both name, so
 * that a misspelt event fails to compile instead of going unheard. Nearly all take their value
 * from nameof, which makes the text equal to the constant's own name and, as a class cannot
 * declare a name twice, different from the others. MESSAGE_PRAISE_UPDATE is the exception and
 * shares the value of another. Nothing here tells what an event carries, except where a comment
 * gives its arguments.
 */
namespace QuayMeadow.Game;

/// <summary>Names of the events that several features share.</summary>
public static class EventConfig
{
    /// <summary>
    /// The value is the text "EVENT_SCENE_TOUCH_DOWN". Renaming a constant therefore changes its
    /// value too, and whatever spells the text out, as a script may, has to change with it.
    /// Constants are also copied into the assemblies that use them, so those must be built again
    /// after a rename.
    /// </summary>
    public const string EVENT_SCENE_TOUCH_DOWN = nameof(EVENT_SCENE_TOUCH_DOWN);
    /// <summary>
    /// A key apart from EVENT_SCENE_TOUCH_UP: who wants to hear of both must listen for both.
    /// </summary>
    public const string EVENT_UI_TOUCH_UP = nameof(EVENT_UI_TOUCH_UP);
    public const string EVENT_SCENE_TOUCH_UP = nameof(EVENT_SCENE_TOUCH_UP);
    public const string EVENT_SCENE_DOUBLE_CLICK = nameof(EVENT_SCENE_DOUBLE_CLICK);
    public const string EVENT_SCENE_HOLD = nameof(EVENT_SCENE_HOLD);
    public const string EVENT_SCENE_MOVE = nameof(EVENT_SCENE_MOVE);
    public const string EVENT_SCENE_SCROLL_CHANGED = nameof(EVENT_SCENE_SCROLL_CHANGED);
    public const string EVENT_DRAG_TO_SCENE = nameof(EVENT_DRAG_TO_SCENE);
    /// <summary>
    /// Not to be mixed up with EVENT_ENTER_MAP, which comes when a map has been asked for and so is
    /// no sign that the switch is over.
    /// </summary>
    public const string EVENT_MAP_SWITCH_FINISH = nameof(EVENT_MAP_SWITCH_FINISH);
    public const string EVENT_UPDATE_ALL_UNIT_SORTING_ORDER = nameof(EVENT_UPDATE_ALL_UNIT_SORTING_ORDER);
    /// <summary>
    /// The prefix EVENT_ is missing here and from many names below, and so from their values. A key
    /// cannot be made by putting the prefix before a word.
    /// </summary>
    public const string UNLOCK_FOG = nameof(UNLOCK_FOG);
    public const string CLEARMAP = nameof(CLEARMAP);

    /// <summary>The server has been asked for a map of the player's own (int map_id): who keeps something for each map asks next.</summary>
    public const string EVENT_ENTER_MAP = nameof(EVENT_ENTER_MAP);
    public const string EVENT_UI_DOWN = nameof(EVENT_UI_DOWN);
    public const string EVENT_MAIN_MENU_SHOW = nameof(EVENT_MAIN_MENU_SHOW);
    public const string EVENT_MAIN_MENU_HIDE = nameof(EVENT_MAIN_MENU_HIDE);
    public const string EVENT_CAMERA_MOVE = nameof(EVENT_CAMERA_MOVE);
    public const string EVENT_HUD_HIDE = nameof(EVENT_HUD_HIDE);
    public const string EVENT_ON_CLICK_SCENE = nameof(EVENT_ON_CLICK_SCENE);
    public const string SIMPLE_SHOW_MODEL_SHOW = nameof(SIMPLE_SHOW_MODEL_SHOW);
    public const string SIMPLE_SHOW_MODEL_HIDE = nameof(SIMPLE_SHOW_MODEL_HIDE);
    public const string EVENT_OPEN_OBJ_EDIT_PANEL = nameof(EVENT_OPEN_OBJ_EDIT_PANEL);
    public const string EVENT_RESTART = nameof(EVENT_RESTART);
    public const string EVENT_ESCAPE = nameof(EVENT_ESCAPE);
    public const string EVENT_CONFIRM = nameof(EVENT_CONFIRM);
    public const string USERAGREEMENT_UPDATE = nameof(USERAGREEMENT_UPDATE);
    public const string PLAYER_INFO_UPDATE = nameof(PLAYER_INFO_UPDATE);
    public const string PLAYER_NO_POWER = nameof(PLAYER_NO_POWER);
    public const string PLAYER_POWER_CHANGE = nameof(PLAYER_POWER_CHANGE);
    public const string MAP_INFO_UPDATE = nameof(MAP_INFO_UPDATE);
    public const string BAG_INFO_UPDATE = nameof(BAG_INFO_UPDATE);

    /// <summary>
    /// The server has counted items anew (List&lt;int&gt; item_ids), after a login all of them. What hangs on owning one is
    /// looked at now; what only shows counts hears BAG_INFO_UPDATE, which tells of spends under way too.
    /// </summary>
    public const string EVENT_ITEMS_COUNTED = nameof(EVENT_ITEMS_COUNTED);
    /// <summary>
    /// Differs from COMPOSE_QUEUE further down; the two are separate events, and a listener for one
    /// does not hear the other.
    /// </summary>
    public const string COMPOSE_INFO_UPDATE = nameof(COMPOSE_INFO_UPDATE);
    public const string MELT_INFO_UPDATE = nameof(MELT_INFO_UPDATE);
    public const string TASK_INFO_UPDATE = nameof(TASK_INFO_UPDATE);
    public const string TRADER_INFO_UPDATE = nameof(TRADER_INFO_UPDATE);
    public const string SHIP_INFO_UPDATE = nameof(SHIP_INFO_UPDATE);
    public const string WORKER_INFO_UPDATE = nameof(WORKER_INFO_UPDATE);
    public const string STORY_INFO_UPDATE = nameof(STORY_INFO_UPDATE);
    /// <summary>
    /// Separate from RANK_INFO_UPDATE, though the names are close. COOP_GROUP_RANK_UPDATE and
    /// COOP_WORLD_RANK_UPDATE are keys of their own as well.
    /// </summary>
    public const string RANK_ACTIVITY_INFO_UPDATE = nameof(RANK_ACTIVITY_INFO_UPDATE);
    public const string RANK_INFO_UPDATE = nameof(RANK_INFO_UPDATE);
    public const string RIFT_INFO_UPDATE = nameof(RIFT_INFO_UPDATE);
    public const string MARATHON_INFO_UPDATE = nameof(MARATHON_INFO_UPDATE);
    public const string ISLAND_INFO_UPDATE = nameof(ISLAND_INFO_UPDATE);
    public const string BUFF_INFO_UPDATE = nameof(BUFF_INFO_UPDATE);
    public const string ACADEMY_INFO_UPDATE = nameof(ACADEMY_INFO_UPDATE);
    public const string RAILWAY_INFO_UPDATE = nameof(RAILWAY_INFO_UPDATE);
    public const string GIFT_INFO_UPDATE = nameof(GIFT_INFO_UPDATE);
    public const string SPECIAL_COLLECTION_INFO_UPDATE = nameof(SPECIAL_COLLECTION_INFO_UPDATE);
    public const string ACHIEVEMENT_INFO_UPDATE = nameof(ACHIEVEMENT_INFO_UPDATE);
    public const string ADVENTURE_INFO_UPDATE = nameof(ADVENTURE_INFO_UPDATE);
    public const string FRIEND_INFO_UPDATE = nameof(FRIEND_INFO_UPDATE);
    public const string FRIEND_PERSON_INFO = nameof(FRIEND_PERSON_INFO);
    public const string FRIEND_THANKS_INFO_UPDATE = nameof(FRIEND_THANKS_INFO_UPDATE);
    /// <summary>
    /// The value has the same spelling as the name, double O included, here and in the next two.
    /// Text that spells it otherwise names another event.
    /// </summary>
    public const string COOMPERATIVE_INFO_UPDATE = nameof(COOMPERATIVE_INFO_UPDATE);
    public const string COOMPERATIVE_SEARCH_INFO = nameof(COOMPERATIVE_SEARCH_INFO);
    public const string COOMPERATIVE_MESSAGE_INFO = nameof(COOMPERATIVE_MESSAGE_INFO);
    public const string CHAT_INFO_UPDATE = nameof(CHAT_INFO_UPDATE);
    public const string CHAT_VIEW_SHOW_HIDE = nameof(CHAT_VIEW_SHOW_HIDE);
    public const string COOP_ACTIVITY_TASK = nameof(COOP_ACTIVITY_TASK);
    public const string COOP_TASK_LIST = nameof(COOP_TASK_LIST);
    public const string COOP_ACTIVITY_STATISTICS = nameof(COOP_ACTIVITY_STATISTICS);
    public const string COOP_ACTIVITY_DATE = nameof(COOP_ACTIVITY_DATE);
    public const string COOP_GROUP_RANK_UPDATE = nameof(COOP_GROUP_RANK_UPDATE);
    public const string COOP_WORLD_RANK_UPDATE = nameof(COOP_WORLD_RANK_UPDATE);
    public const string COOP_SHOP_INFO_UPDATE = nameof(COOP_SHOP_INFO_UPDATE);
    public const string COOP_SHOP_ON_OPEN = nameof(COOP_SHOP_ON_OPEN);
    public const string COOP_DIVISION_INFO = nameof(COOP_DIVISION_INFO);
    public const string COOP_SCORE_INFO = nameof(COOP_SCORE_INFO);
    public const string MESSAGE_BOARD_INFO = nameof(MESSAGE_BOARD_INFO);
    public const string MESSAGE_BOARD_TOTAL_INFO = nameof(MESSAGE_BOARD_TOTAL_INFO);
    /// <summary>
    /// Two constants have this value, this one and MESSAGE_PRAISE_UPDATE. A listener added under
    /// both names is added twice to one event, and a switch that has both as cases does not
    /// compile. Renaming this one changes the value of the other with it.
    /// </summary>
    public const string MESSAGE_PRAISE_USER_INFO = nameof(MESSAGE_PRAISE_USER_INFO);

    /// <summary>The same event: whoever shows who likes something shows how many do.</summary>
    public const string MESSAGE_PRAISE_UPDATE = MESSAGE_PRAISE_USER_INFO;
    public const string ACTIVITY_SHOP_INFO_UPDATE = nameof(ACTIVITY_SHOP_INFO_UPDATE);
    public const string PUZZLE_INFO_UPDATE = nameof(PUZZLE_INFO_UPDATE);
    public const string HOME_MESSAGE_BOARD = nameof(HOME_MESSAGE_BOARD);
    public const string TARGETING_QUESTION_INFO_UPDATE = nameof(TARGETING_QUESTION_INFO_UPDATE);
    /// <summary>
    /// Ends in REDER in name and value alike, as do TRIMMING_INFO_REDER and ADS_INFO_REDER; text
    /// written by hand must match that letter for letter.
    /// </summary>
    public const string WISHING_POLL_INFO_REDER = nameof(WISHING_POLL_INFO_REDER);
    public const string TRIMMING_INFO_REDER = nameof(TRIMMING_INFO_REDER);
    public const string ACTIVITY_SIGN_INFO = nameof(ACTIVITY_SIGN_INFO);
    public const string STORY_END = nameof(STORY_END);
    public const string ADS_INFO_REDER = nameof(ADS_INFO_REDER);
    public const string COMPOSE_QUEUE = nameof(COMPOSE_QUEUE);
    public const string RESOURCE_TASK_UPDATE = nameof(RESOURCE_TASK_UPDATE);
    public const string MAIN_MENU_MAIL_RED_NODE_REFRESH = nameof(MAIN_MENU_MAIL_RED_NODE_REFRESH);
    public const string ACTIVITY_RETRO_TASK_INFO = nameof(ACTIVITY_RETRO_TASK_INFO);
    /// <summary>
    /// Not the same event as ACTIVITY_SHOP_INFO_UPDATE.
    /// </summary>
    public const string ACTIVITY_RETRO_SHOP_INFO = nameof(ACTIVITY_RETRO_SHOP_INFO);
    public const string ISLAND_3D_SHOW_HUD = nameof(ISLAND_3D_SHOW_HUD);
    public const string ISLAND_3D_SKIP_EVENT = nameof(ISLAND_3D_SKIP_EVENT);
    public const string HOME_ORDER_UPDATE = nameof(HOME_ORDER_UPDATE);
    public const string PLAYER_MINE_WALKING_SETTING = nameof(PLAYER_MINE_WALKING_SETTING);
    public const string PLAYER_MINE_PRE_WALKING_CANCEL = nameof(PLAYER_MINE_PRE_WALKING_CANCEL);
    public const string CHECK_CHEST_SHOW = nameof(CHECK_CHEST_SHOW);
    public const string BUSINESSMAN_MARKET_UPDATE = nameof(BUSINESSMAN_MARKET_UPDATE);
    /// <summary>
    /// One of several keys about tasks, beside TASK_INFO_UPDATE, RESOURCE_TASK_UPDATE and
    /// COOP_ACTIVITY_TASK; each is heard only under its own name.
    /// </summary>
    public const string HOME_TASK_UPDATE = nameof(HOME_TASK_UPDATE);
    public const string CALENDAR_INFO_UPDATE = nameof(CALENDAR_INFO_UPDATE);
    public const string PASS_BATTLE_UPDATE = nameof(PASS_BATTLE_UPDATE);
    public const string STONE_COLUMN_CHANGED = nameof(STONE_COLUMN_CHANGED);
    public const string GREETING_CARD_INFO_SET = nameof(GREETING_CARD_INFO_SET);
    public const string PIGGY_BANK_INFO_UPDATE = nameof(PIGGY_BANK_INFO_UPDATE);
    /// <summary>
    /// A new event follows the same form, with its own name inside nameof. A copied line whose
    /// nameof still holds the old name compiles, and then joins two events under one key.
    /// </summary>
    public const string INPUT_USER_INFO = nameof(INPUT_USER_INFO);
}
