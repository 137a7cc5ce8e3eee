using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>How every game ends that the player has won.</summary>
internal static class Victory
{
    /// <summary>So long one reads that it is won, before anything else opens, or can be touched.</summary>
    public const float Seconds = 2.5f;

    /// <summary>So long one looks at what one has brought about, before any of it goes, or the view.</summary>
    public const float LookSeconds = 1.5f;

    /// <summary>The last move is done: all stays as it is until the player has seen what they have worked for. Busy fingers change nothing.</summary>
    /// <param name="then">leads on</param>
    public static void Admire(Action then)
    {
        MapCameraController.instance?.Rest(LookSeconds);
        CoroutineManager.instance!.After(LookSeconds, then);
    }

    /// <summary>Says so where the player looks.</summary>
    public static void Celebrate() => Celebrate(CameraController.Instance?.Node.Position ?? default, "ui.game.won");

    /// <summary>Says so at the chest that a quick game has left, and gives busy fingers time to see it. Who wins again finds none.</summary>
    /// <param name="chests">their rows</param>
    /// <param name="words">what is said</param>
    /// <param name="values">put into the words</param>
    public static void CelebrateAt(int[] chests, string words, params object[] values)
    {
        var chest = PointAt(it => chests.Contains(it.chest_id));
        Celebrate(chest?.GetBaseWorldPos() ?? CameraController.Instance?.Node.Position ?? default, words, values);
    }

    /// <summary>
    /// Shows where a won game lets the player go on: through a gate, or down some stairs. One that only kept the fog says what has become of it,
    /// and shows the best that lay behind.
    /// </summary>
    /// <param name="game">the row of the building at which it began</param>
    /// <param name="fog">has lifted</param>
    public static void ShowWay(int game, FogOpening? fog = null)
    {
        if (MapBuildingConfig.GetRow(game) is not { } row || PointAt(IsWay) != null || fog == null) return;
        if (MapBuildingConfig.GetRow(row.TurnsInto) is { } left) HUDController.Tell(left.desc);
        PointAt(it => it.chest_id == MapManager.SpecialChest && fog.Lifts(it.logic_pos));

        // what has sunk into the floor is no gate
        bool IsWay(BaseGameObjectData it) => it.type == OBJECT_TYPE.BUILD && row.change_to_id.Contains(it.resource_id)
            && (it.mBaseGameObject is BuildMapExitGameObject || it.resource_id != row.TurnsInto && it.IsWalkable());
    }

    /// <summary>Whether a chest only comes to a map when a game is won.</summary>
    public static bool Leaves(int chest) => chest > 0
        && (MapBuildingConfig.config.Values.Any(it => it.IsTarget && it.change_to_id.Contains(chest)) || WhackAMoleConfig.config.Values.Any(it => it.change_to_id.Contains(chest)));

    /// <summary>Busy fingers do not send the arrow away before it is seen.</summary>
    private static BaseGameObject? PointAt(Func<BaseGameObjectData, bool> sought)
    {
        var found = GamePieces.PointAt(sought);
        if (found != null) MapCameraController.instance?.Rest(Seconds);
        return found;
    }

    private static void Celebrate(Vector3 place, string words, params object[] values)
    {
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.rank_up);
        MapEffect.Play("place_building", "completedbuilding", place);
        HUDController.Tell(words, values);
    }
}
