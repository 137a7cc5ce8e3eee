namespace QuayMeadow.Shared;

public enum OBJECT_TYPE { NONE = 0, RESOURCE = 1, BUILD = 2, CHEST = 4, ACTOR = 5, BalloonGift = 6 }

/// <summary>To the right a thing is as deep as it was wide.</summary>
public enum OBJ_ROTATE { LEFT = 0, RIGHT = 1 }

/// <summary>One object as a map file has it. What the file leaves out keeps these values.</summary>
public class MapObject
{
    /// <summary>Unique on its map.</summary>
    public int id;

    /// <summary>The cell of its footprint with the smallest x and y.</summary>
    public Cell logic_pos;

    public OBJECT_TYPE type;

    /// <summary>Its row: a resource, a building, a chest model or a person.</summary>
    public int resource_id;

    public OBJ_ROTATE rotate;

    /// <summary>The step that a building is at; 0 = finished.</summary>
    public int status;

    /// <summary>The player may move it.</summary>
    public bool can_edit;

    /// <summary>What is reported when its fog opens.</summary>
    public int task_id, sub_task_id;

    public int chest_id;

    /// <summary>Met, or started, when its fog opens.</summary>
    public int trader_id, story_id;

    /// <summary>Locked until the player is given this main task. Once that is done nobody is kept from it.</summary>
    public int lock_task_id;

    /// <summary>Locked while the player has this main task.</summary>
    public int lock_own_task_id;

    public bool show_lock_task_window = true;

    /// <summary>The task whose goal is to clear it.</summary>
    public int mine_sub_task_id;

    /// <summary>Where an exit leads; 0 = where its row says.</summary>
    public int map_goto_id;

    public bool is_always_show_bubble;

    /// <summary>Objects that lock it as long as they stand.</summary>
    public int lock_gameobject_id;
    public int[]? lock_gameobject_ids;

    public int rift_group_id = -1;
    public int npc_task_story_id, npc_task_id;
    public int message_board_id, puzzle_id, targeting_question_id;
    public int[]? spinning_column_ids;
}
