using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>How every game ends that the player has won.</summary>
internal static class Victory
{
    /// <summary>So long one reads that it is won, before anything else opens, or can be touched.</summary>
    public const float Seconds = 2.5f;

    /// <summary>Says so where the player looks.</summary>
    public static void Celebrate() => Celebrate(CameraController.Instance?.Node.Position ?? default, "ui.game.won");

    /// <summary>Says so at the chest that a quick game has left, and gives busy fingers time to see it. Who wins again finds none.</summary>
    /// <param name="chests">their rows</param>
    /// <param name="words">what is said</param>
    /// <param name="values">put into the words</param>
    public static void CelebrateAt(int[] chests, string words, params object[] values)
    {
        var chest = GamePieces.PointAt(it => chests.Contains(it.chest_id));
        if (chest != null) MapCameraController.instance?.Rest(Seconds);
        Celebrate(chest?.GetBaseWorldPos() ?? CameraController.Instance?.Node.Position ?? default, words, values);
    }

    /// <summary>Whether a chest only comes to a map when a game is won.</summary>
    public static bool Leaves(int chest) => chest > 0
        && (MapBuildingConfig.config.Values.Any(it => it.IsTarget && it.change_to_id.Contains(chest)) || WhackAMoleConfig.config.Values.Any(it => it.change_to_id.Contains(chest)));

    private static void Celebrate(Vector3 place, string words, params object[] values)
    {
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.rank_up);
        MapEffect.Play("place_building", "completedbuilding", place);
        HUDController.Tell(words, values);
    }
}
